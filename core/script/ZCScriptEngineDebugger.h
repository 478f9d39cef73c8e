#pragma once

#include <QPointer>
#include <QScriptEngineDebugger>
#include <QStringList>

class QTreeWidget;
class QTreeWidgetItem;
class ZCScriptEngineAgentProxy;

/// Qt's window for debugging scripts, without a close button, and with a list of expressions that are evaluated each
/// time the script stops. It works on one engine at a time.
class ZCScriptEngineDebugger : public QScriptEngineDebugger
{
    Q_OBJECT
public:
    explicit ZCScriptEngineDebugger(QObject* parent = nullptr);
    ~ZCScriptEngineDebugger() override;

    /// Under which the expressions are kept; those that were there are added. A null text, and none are kept.
    void SetPathSettings(const QString& szPath);
    const QString& GetPathSettings() const { return m_senda; }
    QStringList GetExpresiones() const;
    void SetExpresiones(const QStringList&);

    void attachTo(QScriptEngine* engine);
    /// Lets go of the engine, which may go on with its script.
    void Suelta();

    /// "file:line" of each breakpoint in the list.
    QStringList GetPuntos() const;
    /// Once it is attached, and before the script starts.
    void PonPuntos(const QStringList&);
    /// The script stops at its first statement; asked at the same time.
    void Interrumpe();
    /// The script stands still. It may have gone on behind the debugger's back, when the program was told to end: then
    /// nothing more is to be had from this one.
    bool EstaParado() const { return m_parado; }
    /// The user has ended the script, which does nothing more.
    bool SeHaTerminado() const { return m_terminado; }

protected slots:
    void addExpresion();
    void eliminaExpresion();
    void onEvaluationSuspended();
    void onItemChangedViewExpresiones(QTreeWidgetItem* pItem, int nColumn);

protected:
    bool eventFilter(QObject*, QEvent*) override;

private:
    friend class AgenteQueAtiende;

    void CreaExpresiones();
    void CreaTerminar();
    void Termina();
    static void AtiendeOrdenes();
    void CorreHastaCursor();

    QPointer<QScriptEngine> m_engine;
    ZCScriptEngineAgentProxy* m_proxy = nullptr; ///< of the engine, and gone with it
    QAction* m_anadir = nullptr;
    QAction* m_eliminar = nullptr;
    QTreeWidget* m_expresiones = nullptr;
    QString m_senda;
    bool m_parado = false;
    bool m_terminado = false;
    int m_hasta = 0; ///< the line to which it runs; 0 for none
};
