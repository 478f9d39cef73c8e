/*
 * Keeps a stack of runs and shows the top one in the progress bar of the main window. Abre and
 * Cierra pass their changes to the interface thread, and the signals of a run's main processor
 * arrive there as well. The list is therefore touched in that thread alone and needs no lock.
 * Every change of the stack ends in Muestra, which sets up the bar again from the stored values.
 */
#include "clientgui/runner/BarraDeProcesos.h"

#include "basegui/app/ZCMainWindow.h"
#include "core/model/ZCMapObjeto.h"
#include "core/process/ZCProcesador.h"
#include "core/values/Hilos.h"

#include <QApplication>

#include <algorithm>

// The first call may come from a working thread. Without the move, queued calls and signals would
// be delivered to that thread instead of the interface.
BarraDeProcesos::BarraDeProcesos() { moveToThread(QCoreApplication::instance()->thread()); }

BarraDeProcesos& BarraDeProcesos::Unica()
{
    static BarraDeProcesos unica;
    return unica;
}

// From another thread the caller does not wait, so f must hold copies of what it needs and no
// references to the caller's variables.
template<class F>
void BarraDeProcesos::EnInterfaz(F f)
{
    if (isGuiThread())
        f();
    else
        QMetaObject::invokeMethod(this, f, Qt::QueuedConnection);
}

void BarraDeProcesos::Abre(ZCProcesador& procesador, const ZCMapObjeto* proceso)
{
    ZCProcesador* raiz = procesador.GetProcesadorPrincipal();
    if (raiz->m_bServidor || !qobject_cast<QApplication*>(QCoreApplication::instance()))
        return;
    BarraDeProcesos& barra = Unica();
    // Several processors may share one main processor; a unique connection keeps its signals from
    // arriving once for each of them.
    connect(raiz, &ZCProcesador::titleChanged, &barra, &BarraDeProcesos::Titula, Qt::UniqueConnection);
    connect(raiz, &ZCProcesador::progressChanged, &barra, &BarraDeProcesos::Avanza, Qt::UniqueConnection);
    connect(raiz, &QObject::destroyed, &barra, &BarraDeProcesos::Acaba, Qt::UniqueConnection);
    Barra nueva{&procesador, raiz, proceso->GetNombre(), QString(), 0};
    proceso->GetMapInfoMimeSourceIcos(nueva.icono, 16);
    barra.EnInterfaz([&barra, nueva] {
        barra.m_barras.append(nueva);
        barra.Muestra();
    });
}

void BarraDeProcesos::Cierra(const ZCProcesador& procesador)
{
    BarraDeProcesos& barra = Unica();
    barra.EnInterfaz([&barra, quien = static_cast<const void*>(&procesador)] {
        // From the top down, so that a processor that has opened twice loses its latest entry
        // first. The pointer is just compared, since the processor may be gone by now.
        for (int i = barra.m_barras.size() - 1; i >= 0; --i) {
            if (barra.m_barras.at(i).procesador == quien) {
                barra.m_barras.removeAt(i);
                barra.Muestra();
                return;
            }
        }
    });
}

void BarraDeProcesos::Titula(const QString& titulo)
{
    for (Barra& barra : m_barras)
        if (barra.raiz == sender())
            barra.titulo = titulo;
    if (ZCMainWindow* ventana = m_barras.isEmpty() ? nullptr : GetMainWindow())
        ventana->setTitleProgressBar(m_barras.constLast().titulo);
}

void BarraDeProcesos::Avanza(int porcentaje)
{
    for (Barra& barra : m_barras)
        if (barra.raiz == sender())
            barra.porcentaje = porcentaje;
    // The bar shows the top run, whoever reports. If a run below goes from 40 to 50 while the top
    // one is at 10, 50 is stored and the bar stays at 10.
    if (ZCMainWindow* ventana = m_barras.isEmpty() ? nullptr : GetMainWindow())
        ventana->setValueProgressBar(m_barras.constLast().porcentaje);
}

/// Its script may have left the bar open.
void BarraDeProcesos::Acaba(QObject* raiz)
{
    const auto suyas =
        std::remove_if(m_barras.begin(), m_barras.end(), [raiz](const Barra& barra) { return barra.raiz == raiz; });
    if (suyas == m_barras.end())
        return;
    m_barras.erase(suyas, m_barras.end());
    Muestra();
}

void BarraDeProcesos::Muestra() const
{
    ZCMainWindow* ventana = GetMainWindow();
    if (!ventana)
        return;
    if (m_barras.isEmpty()) {
        ventana->EndProgressBar();
        return;
    }
    const Barra& barra = m_barras.constLast();
    ventana->InitProgressBar(barra.titulo, barra.icono);
    ventana->setValueProgressBar(barra.porcentaje);
}
