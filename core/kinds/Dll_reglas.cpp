/*
 * Maps a stored calling convention to its outside number, which equals the enumerator up to
 * convPPC32_DARWIN.
 */
#include "core/kinds/Dll.h"

int GetConvencionDllDyncall(EMIConvencionDll convencion)
{
    switch (convencion) {
    case convDEFAULT:
    case convX86_CDECL:
    case convX86_WIN32_STD:
    case convX86_WIN32_FAST_MS:
    case convX86_WIN32_FAST_GNU:
    case convX86_WIN32_THIS_MS:
    case convX86_WIN32_THIS_GNU:
    case convX64_WIN64:
    case convX64_SYSV:
    case convPPC32_DARWIN: return convencion;
    // From here the two numberings part: convARM_ARM is 10 in the enumeration but 14 outside.
    case convARM_ARM: return 14;
    case convARM_THUMB: return 15;
    case convMIPS32_EABI:
    case convMIPS32_PSPSDK: return 12;
    }
    // A stored value outside the enumeration falls back to the number of convDEFAULT.
    return 0;
}
