#pragma once

#include <QMainWindow>

class QLabel;
class ZCDebugVariablesModel;
class ZCInstruccionesTreeView;
class ZCMapInstruccionesModel;
class ZCMapInstruccionesProxyModel;
class ZCMapObjeto;
class ZCProcesador;
class ZCTreeView;

/// Follows a process as it runs: its lines with the current one, and its variables. Whoever shows it calls its slots.
class ZCDebugProcesosView : public QMainWindow
{
    Q_OBJECT
public:
    explicit ZCDebugProcesosView(QWidget* parent = nullptr, Qt::WindowFlags flags = Qt::WindowFlags());

public slots:
    void onSetCurrentProcesador(ZCProcesador* pProcesador, const ZCMapObjeto* pMapContenedorInstrucciones);
    void onClearCurrentProceso();
    /// Stays for a second at a line with a breakpoint.
    void onSetCurrentInstruccion(const ZCMapObjeto* pMOInstruccion);

private:
    ZCDebugVariablesModel* CreaVariables(const QString& titulo, const QString& nombre);

    QLabel* m_titulo;
    ZCInstruccionesTreeView* m_arbol;
    ZCMapInstruccionesModel* m_modelo;
    ZCMapInstruccionesProxyModel* m_columnas;
    ZCDebugVariablesModel* m_locales;
    ZCDebugVariablesModel* m_globales;
};
