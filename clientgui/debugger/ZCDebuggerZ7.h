#pragma once

#include <QEventLoop>
#include <QMainWindow>
#include <QPointer>
#include <QSet>
#include <QTimer>

class LugarArbol;
class QLabel;
class QTextEdit;
class QTreeWidget;
class QTreeWidgetItem;
class ZCDebugInstruccionesModel;
class ZCDebugVariablesModel;
class ZCFicha;
class ZCInstruccionesTreeView;
class ZCMainSucursalRun;
class ZCMapCaja;
class ZCMapObjeto;
class ZCProcesador;
class ZCTreeView;

/// The debugger of processes: it appears when a run stops at a line, shows where it stands and what it has in hand, and
/// lets it go on as the developer says. The run stands still meanwhile, in the middle of a signal. Stops are those of
/// the runner (ZCProcesador::DebugControl), which has to be in debug mode.
class ZCDebuggerZ7 : public QMainWindow
{
    Q_OBJECT
public:
    explicit ZCDebuggerZ7(QWidget* parent = nullptr, Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCDebuggerZ7() override;

    /// A run stands still, and waits for a command.
    bool EstaParado() const { return m_bucle; }

    /// The record of that name that the run keeps in memory.
    void ResetFichaMemoria(const QString& name);

public slots:
    void onStopDebug(ZCProcesador* pProcesador, const ZCMapObjeto* pMOInstruccion);
    void onEndProcesoDebug(ZCProcesador*);
    void onRunContinuar();
    void onStepInto();
    void onStepOver();
    void onRunToCursor();
    void onRunToNewProceso();
    void onRunExitProceso();
    /// Into the function that a formula of the line calls.
    void onRunToFuncion();
    void onClickedInstruccion(const QModelIndex& index);
    void onBreakPointToggle();
    void onBreakPointRemoveAll();
    void onActivaInstruccionToggle();
    void onClearErrorLog();
    void onClearDebugOutput();
    void onCurrentInstruccionChanged(const QModelIndex& indexCurrent, const QModelIndex& indexPrevious);
    void onCurrentStackChanged();
    void onCurrentFichaMemoriaChanged();
    void onCurrentObjetoChanged();
    /// `type` is a ZCGestorMensajes::ETipoMensaje.
    void showMessageError(const QString& text, int type);
    void showDebugOutput(const QString& text);

protected:
    /// Continues.
    void closeEvent(QCloseEvent*) override;
    /// The values of what a line names, under the mouse.
    bool eventFilter(QObject*, QEvent*) override;

private:
    /// A panel with a list and what belongs to its current row, which is read only while people can see it.
    struct Panel
    {
        QDockWidget* dock = nullptr;
        QTreeWidget* lista = nullptr;
        QTreeWidget* detalle = nullptr;
    };

    void CreateActionsAndToolBar();
    void CreaPaneles();
    Panel CreaPanel(const QString& titulo, const QString& nombre, void (ZCDebuggerZ7::*cambia)());
    QDockWidget* CreaDock(const QString& titulo, const QString& nombre, QWidget* contenido);
    QDockWidget* CreaDockVariables(const QString& titulo, const QString& nombre, ZCDebugVariablesModel*&, LugarArbol*&);
    QTreeWidget* CreateTreeForProceso();
    void LoadSettings(quint16 version);
    void SaveSettings(quint16 version);

    bool SePuedeVer(const ZCMapCaja*);
    void MuestraProceso(ZCMapObjeto* proceso);
    void MuestraVariables(bool otraRaiz);
    bool PuedeEntrar(const ZCMapObjeto* instruccion) const;
    void ActualizaPuntos();
    /// Ends the stop. `enPasos`: another one is likely to follow at once, and the window stays for it.
    void Sigue(bool enPasos);
    void Esconde();

    void ResetStackWindow();
    void ResetTransaccionWindow();
    void ResetFichasMemoria(bool reset);
    void ResetObjetosWindow(bool reset);
    void ResetProceso(QTreeWidget* tree, ZCProcesador* processor, bool withVariables);
    void SetInfoFicha(QTreeWidget* tree, ZCFicha* record);
    void addItemTablaToProceso(QTreeWidget* tree, const ZCMapObjeto* table);
    /// Empties a panel and gives the name of its current row.
    QString Vacia(Panel&);
    QString GetValores(const ZCMapObjeto* linea) const;
    bool PuedeMirar(const Panel&) const;

    bool m_parado = false;
    bool m_vaciando = false;
    bool m_maximizada = false;
    QPointer<ZCProcesador> m_raiz;
    unsigned int m_codigoRaiz = 0; ///< a new root often has the address of an old one
    const ZCMapObjeto* m_principalRaiz = nullptr;
    QPointer<ZCProcesador> m_procesador; ///< that has stopped
    QPointer<ZCMainSucursalRun> m_sesion;
    QEventLoop* m_bucle = nullptr; ///< of the stop
    QTimer m_esconder;
    QPointer<QWidget> m_antes;  ///< who had the keyboard
    QSet<QString> m_rechazadas; ///< boxes for which a wrong password was given

    QLabel* m_icono;
    QLabel* m_titulo;
    ZCInstruccionesTreeView* m_arbol;
    ZCDebugInstruccionesModel* m_modelo;
    Panel m_pila, m_fichas, m_objetos;
    QTreeWidget* m_transaccion = nullptr;
    ZCDebugVariablesModel* m_locales = nullptr;
    ZCDebugVariablesModel* m_globales = nullptr;
    LugarArbol* m_lugarLocales = nullptr;
    LugarArbol* m_lugarGlobales = nullptr;
    QTextEdit* m_errores = nullptr;
    QTextEdit* m_salida = nullptr;
    QAction* m_hastaSeleccionada = nullptr;
    QAction* m_entrar = nullptr;
    QAction* m_entrarFuncion = nullptr;
    QAction* m_salir = nullptr;
    QAction* m_punto = nullptr;
    QAction* m_quitarPuntos = nullptr;
};

/// Makes the one debugger of the program; a second call does nothing. It goes with its parent.
void createDebuggerZ7(QWidget* parent, Qt::WindowFlags flags);
/// Null without one.
ZCDebuggerZ7* GetDebuggerZ7();
