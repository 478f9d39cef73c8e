/*
 * Sets glibc's malloc limits: larger blocks are mapped singly from 4 MB, and up to 128 MB of free
 * heap stays.
 */
#include "programs/zclient/ApartaMemoria.h"

#include <malloc.h>

void ApartaMemoria()
{
    constexpr int MB = 1 << 20;
    mallopt(M_MMAP_THRESHOLD, 4 * MB);
    mallopt(M_TRIM_THRESHOLD, 128 * MB);
}
