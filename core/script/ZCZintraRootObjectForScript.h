#pragma once

#include "core/script/LlamadaScript.h"
#include "core/values/ZCDato.h"

#include <QObject>
#include <QScriptEngine>
#include <QScriptable>
#include <QVariant>

enum EMIModoEjecucionInstruccion : int;
class ZCIdentificadorRef;
class ZCInfoObjectForScript;
class ZCMapObjeto;
class ZCProcesador;
class ZCProcesadorFicha;
class ZCProcesadorLista;
class ZCZintraRegisterListObjectForScript;
class ZRegister;

/// The run, as its script sees it under the name theRoot: variables, transaction, progress, what it works on, and
/// other processes. It lives as long as the script. Records, lists and runners that the script makes get their
/// processors from it; client and server answer how those are made.
class ZCZintraRootObjectForScript : public QObject, protected QScriptable
{
    Q_OBJECT
public:
    explicit ZCZintraRootObjectForScript(ZCProcesador* procesador) : m_procesador(procesador) {}
    ~ZCZintraRootObjectForScript() override;

    // For the session of the run; the caller's. Null when the table cannot be reached.
    virtual ZCProcesador* CrearProcesadorSinOrigen() = 0;
    virtual ZCProcesadorFicha* CrearProcesadorFicha(const ZCIdentificadorRef& tabla) = 0;
    virtual ZCProcesadorLista* CrearProcesadorLista(const ZCIdentificadorRef& tabla) = 0;
    /// Runs an object of a project by its kind. The processor that holds the result, or null.
    virtual ZCProcesador* EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador, bool& aceptado) = 0;

    /// As theRoot, to the scripts of an engine.
    void Publica(QScriptEngine*);
    ZCProcesador* GetProcesador() const { return m_procesador; }
    /// Whose script runs.
    const ZCMapObjeto* m_objetoScript = nullptr;

    // What the run works on. It stays the caller's.
    void SetEntrada(ZRegister*);
    void SetEntrada(ZCZintraRegisterListObjectForScript*);
    /// Makes it as the main object wants it; it belongs to this object.
    void createInputInterno();

    /// Runs a process on a processor made for it, here or elsewhere. What it hands over, which is the caller's.
    ZCProcesador* EjecutarProceso(EMIModoEjecucionInstruccion modo, const ZCIdentificadorRef& destino,
                                  const ZCMapObjeto* proceso, ZCProcesador* procesador, bool& resultado);

public slots:
    // The main object of the run.
    int objectType();
    QString objectName();
    int inputType();
    int outputType();
    ZCInfoObjectForScript* objectInfo();
    /// The record or list that the run works on.
    QObject* content();
    QObject* dataView();

    // Local variables. Those that do not exist are empty, and keep nothing.
    QString varToString(const QString& szID) { return Variable(szID).GetTextoConSiglo(); }
    double varToDouble(const QString& szID) { return Variable(szID).GetValor().toDouble(); }
    qlonglong varToInt(const QString& szID) { return Variable(szID).GetValor().toInt64(); }
    bool varToBool(const QString& szID) { return Variable(szID).GetValor().toInt32(); }
    QDateTime varToDateTime(const QString& szID) { return Variable(szID).GetTiempo(); }
    QDate varToDate(const QString& szID) { return Variable(szID).GetFecha(); }
    QTime varToTime(const QString& szID) { return Variable(szID).GetHora(); }
    void setVar(const QString& szID, const QString& szValor) { Escribe(szID, szValor); }
    void setVar(const QString& szID, double dValor) { Escribe(szID, NumeroDeScript(dValor)); }
    void setVar(const QString& szID, int nValor) { Escribe(szID, nValor); }
    void setVar(const QString& szID, bool bValor) { Escribe(szID, bValor); }
    void setVar(const QString& szID, const QDateTime& dtValor) { Escribe(szID, dtValor); }
    void setVar(const QString& szID, const QDate& dValor) { Escribe(szID, dValor); }
    void setVar(const QString& szID, const QTime& tValor) { Escribe(szID, tValor); }
    void setVar(const QString& szID, void*) { Escribe(szID, QString()); } ///< null

    // Elements of arrays. An array grows to the element that is asked for.
    QString varToString(const QString& szID, int nIndex) { return Variable(szID, nIndex).GetTextoConSiglo(); }
    double varToDouble(const QString& szID, int nIndex) { return Variable(szID, nIndex).GetValor().toDouble(); }
    qlonglong varToInt(const QString& szID, int nIndex) { return Variable(szID, nIndex).GetValor().toInt64(); }
    bool varToBool(const QString& szID, int nIndex) { return Variable(szID, nIndex).GetValor().toInt32(); }
    QDateTime varToDateTime(const QString& szID, int nIndex) { return Variable(szID, nIndex).GetTiempo(); }
    QDate varToDate(const QString& szID, int nIndex) { return Variable(szID, nIndex).GetFecha(); }
    QTime varToTime(const QString& szID, int nIndex) { return Variable(szID, nIndex).GetHora(); }
    void setVar(const QString& szID, int nIndex, const QString& szValor) { Escribe(szID, nIndex, szValor); }
    void setVar(const QString& szID, int nIndex, double dValor) { Escribe(szID, nIndex, NumeroDeScript(dValor)); }
    void setVar(const QString& szID, int nIndex, int nValor) { Escribe(szID, nIndex, nValor); }
    void setVar(const QString& szID, int nIndex, bool bValor) { Escribe(szID, nIndex, bValor); }
    void setVar(const QString& szID, int nIndex, const QDateTime& dtValor) { Escribe(szID, nIndex, dtValor); }
    void setVar(const QString& szID, int nIndex, const QDate& dValor) { Escribe(szID, nIndex, dValor); }
    void setVar(const QString& szID, int nIndex, const QTime& tValor) { Escribe(szID, nIndex, tValor); }
    void setVar(const QString& szID, int nIndex, void*) { Escribe(szID, nIndex, QString()); } ///< null

    int listSize();
    /// -1 without a list or record.
    int listPos();
    int currentPage() { return Sistema(2).GetValor().toInt32(); }
    int lastPage() { return Sistema(3).GetValor().toInt32(); }
    QString userName() { return Sistema(4).GetTexto(); }
    QString clientCachePath() { return Sistema(5).GetTexto(); }
    bool isAdministrator() { return Sistema(6).GetValor().toInt32(); }

    // The transaction of the run, one at a time.
    bool beginTrans(const QString& szTitulo);
    bool existTrans();
    bool commitTrans();
    bool rollbackTrans();

    void initProgressBar();
    void endProgressBar();
    void setTitle(const QString& szTitulo);
    void setProgress(int nPorcentaje);
    void clientEntertainer();

    /// A formula of the platform's own language.
    QVariant calcFormulaZintra(const QString& szFormula);
    /// Over what this run works on. What hinders the run is told to the user.
    bool runProcess(const QString& szIDProceso);

signals:
    /// Masters that were read or changed in it are not what they seem any more.
    void signalTransaccionDeshecha();

private:
    template<class F>
    auto Llama(F f) -> decltype(f());
    const ZCMapObjeto* Objeto() const;
    void SueltaEntrada();
    void AtiendeVentana();
    ZCDato Variable(const QString& id);
    ZCDato Variable(const QString& id, int indice);
    void Escribe(const QString& id, const ZCDato& valor);
    void Escribe(const QString& id, int indice, const ZCDato& valor);
    ZCDato Sistema(int n);

    ZCProcesador* m_procesador;
    bool m_entradaPropia = true;
    ZRegister* m_fichaEntrada = nullptr;
    ZCZintraRegisterListObjectForScript* m_listaEntrada = nullptr;
};

/// What `new` does for the classes that scripts make over theRoot.
template<class T>
QScriptValue NuevoDeRaiz(QScriptContext* contexto, QScriptEngine* motor)
{
    auto* raiz = qobject_cast<ZCZintraRootObjectForScript*>(contexto->argument(0).toQObject());
    return motor->newQObject(new T(raiz), QScriptEngine::AutoOwnership);
}
