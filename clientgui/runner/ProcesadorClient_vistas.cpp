#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "core/process/ZCProcesador.h"
#include "core/values/ZCIdentificadorRef.h"
#include "devgui/shell/ZCMainWindowMap.h"

/// A view of the main window and what follows its name in a path that begins there. Null when there is none.
static QWidget* VistaDeVentana(QStringList partes, QString& resto)
{
    const auto* ventana = qobject_cast<ZCMainWindowMap*>(GetMainWindow());
    QWidget* vista = ventana ? ventana->m_mpVistasDocks.value(ZCIdentificadorPrimario(partes.takeFirst())) : nullptr;
    resto.clear();
    if (!partes.isEmpty())
        ComponerIDCampo(partes, resto);
    return vista;
}

/// The parts of a path from the main window on, without the frame that it may begin with. False for one that begins at
/// the view of the run.
static bool DesdeVentana(const ZCProcesador& raiz, const QString& senda, QStringList& partes)
{
    const bool enMarco = raiz.m_pMOMain && raiz.m_pMOMain->GetTipo() == moMarco;
    if (!enMarco && !senda.startsWith(QLatin1Char('.')))
        return false;
    PartirIDCampo(enMarco ? senda : senda.mid(1), partes);
    if (!enMarco && !partes.isEmpty())
        partes.removeFirst();
    return true;
}

QWidget* ProcesadorClient_GetWidget(ZCProcesador* procesador, const QString& senda)
{
    if (!procesador->HayInterfaz())
        return nullptr;
    QStringList partes;
    if (!DesdeVentana(*procesador->GetProcesadorPrincipal(), senda, partes))
        return BuscaWidget(GetVistaDelProcesador(procesador), senda);
    if (partes.isEmpty())
        return GetMainWindow();
    QString resto;
    QWidget* vista = VistaDeVentana(partes, resto);
    auto* pvc = qobject_cast<ZCPVControl*>(vista);
    return resto.isEmpty() || !pvc || !dynamic_cast<VistaContenedora*>(pvc) ? vista : BuscaWidget(pvc, resto);
}

ZCPVControl* ProcesadorClient_GetPVC(ZCProcesador* procesador, const QString& senda)
{
    if (!procesador->HayInterfaz())
        return nullptr;
    QStringList partes;
    if (!DesdeVentana(*procesador->GetProcesadorPrincipal(), senda, partes)) {
        ZCPVControl* vista = GetVistaDelProcesador(procesador);
        return vista ? BuscaPVC(vista, senda) : nullptr;
    }
    QString resto;
    auto* pvc = partes.isEmpty() ? nullptr : qobject_cast<ZCPVControl*>(VistaDeVentana(partes, resto));
    return pvc && !resto.isEmpty() ? BuscaPVC(pvc, resto) : nullptr;
}
