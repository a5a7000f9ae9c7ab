/*
 * Narrows a list of services for templates, keeping its order.
 */
import { Pipe, type PipeTransform } from '@angular/core';

/** The services of the three main types. */
@Pipe({ name: 'serviceFilter' })
export class ServiceFilterPipe implements PipeTransform {
  transform<T extends { service_type: string }>(services: T[] | null | undefined): T[] {
    // The match is case-sensitive. A missing list gives an empty one, so callers can loop without
    // a check.
    return services?.filter((service) => ['dero', 'razer', 'rorud'].includes(service.service_type)) ?? [];
  }
}
