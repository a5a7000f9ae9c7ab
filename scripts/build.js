// The builder's own switch for joining the many small files that a start would wait for one by one.
process.env.NG_BUILD_OPTIMIZE_CHUNKS = '1';
process.argv.splice(2, 0, 'build');
await import('@angular/cli/bin/ng.js');
