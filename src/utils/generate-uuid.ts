/** An identifier of three parts: random, the time in milliseconds, random. */
export function generateUuid(): string {
  return [randomPart(), generateTimeStamp(), randomPart()].join('-');
}

export function generateTimeStamp(): number {
  return Date.now();
}

function randomPart(): string {
  const mixedWithTime = Math.abs(randomNumber() ^ Date.now());
  return randomNumber().toString(36) + mixedWithTime.toString(36);
}

function randomNumber(): number {
  return Math.floor(Math.random() * 2147483648);
}
