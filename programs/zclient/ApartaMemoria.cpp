#include "programs/zclient/ApartaMemoria.h"

#include <QtGlobal>

#include <cstdlib>
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

void ApartaMemoria()
{
    constexpr int MB = 1 << 20, apartados = 64 * MB, cadaVez = 2 * MB, minimoSuelto = 4 * MB, sobrantes = 128 * MB;
    static bool hecho = false;
    if (hecho)
        return;
    hecho = true;
    // Large blocks stay in the heap, too, which gives nothing back: they would be mapped anew each time.
    mallopt(M_MMAP_THRESHOLD, minimoSuelto);
    mallopt(M_TRIM_THRESHOLD, sobrantes);
    mallopt(M_TOP_PAD, apartados);
    const auto fin = [] { return quintptr(sbrk(0)); };
    const quintptr antes = fin();
    void* volatile bloque = std::malloc(minimoSuelto / 2); // more than is left there; the compiler must not spare it
    std::free(bloque);
    mallopt(M_TOP_PAD, cadaVez);
    const quintptr desde = (antes + cadaVez - 1) / cadaVez * cadaVez;
    if (fin() > desde)
        madvise(reinterpret_cast<void*>(desde), fin() - desde, MADV_HUGEPAGE);
}
