#pragma once

class QString;
class QWidget;
class ZCMainSucursalRun;
class ZCMapObjeto;
class ZCPVControl;
class ZCProcesador;

// What the client's processors of all origins have in common, for who has one in hand.

/// The session in which it works; null for a processor that is none of the client's.
ZCMainSucursalRun* ProcesadorClient_GetSucursal(const ZCProcesador*);
/// Of its record or list; null without origin.
const ZCMapObjeto* ProcesadorClient_GetMapTabla(const ZCProcesador*);

// What a path means to a run: identifiers joined by ".", from its view on or, with a "." in front, from the main
// window. Null when it leads nowhere, and for a run without interface.
QWidget* ProcesadorClient_GetWidget(ZCProcesador*, const QString& senda);
ZCPVControl* ProcesadorClient_GetPVC(ZCProcesador*, const QString& senda);

/// Whoever has shown a processor is done with it: deletes it, unless somebody keeps it (m_bObjetoMemoria).
void LiberaProcesador(ZCProcesador*);

/// Lends a processor to views and dialogs: while it lives, they do not delete it.
class PrestaProcesador
{
public:
    explicit PrestaProcesador(ZCProcesador&);
    PrestaProcesador(const PrestaProcesador&) = delete;
    PrestaProcesador& operator=(const PrestaProcesador&) = delete;
    ~PrestaProcesador();

private:
    ZCProcesador& m_procesador;
    const bool m_antes;
};
