/*
 * Translates the stored priority of a queue into the one Qt uses for threads, from normal down to
 * idle.
 */
#include "core/kinds/Cola.h"

QThread::Priority GetPrioridadQtCola(const ZCMapObjeto* o)
{
    switch (GetPrioridadCola(o)) {
    case priNormal: return QThread::NormalPriority;
    case priBaja: return QThread::LowPriority;
    case priMuyBaja: return QThread::LowestPriority;
    case priNinguna: return QThread::IdlePriority;
    }
    // Reached when the stored number matches no case, such as 7, because the getter casts without
    // checking.
    return QThread::InheritPriority;
}
