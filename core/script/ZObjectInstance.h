#pragma once

#include "core/model/emi.h"
#include "core/script/LlamadaScript.h"

#include <QObject>
#include <QPointer>

#include <memory>

class QScriptEngine;
class ZCMapObjeto;
class ZCProcesador;
class ZCZintraRegisterListObjectForScript;
class ZCZintraRootObjectForScript;
class ZRegister;

/// An object of a project that a script runs, and what it runs on: a processor of its own, whose local variables the
/// script writes before and reads afterwards. The run belongs to that of the script, and shares its transaction.
class ZObjectInstance : public QObject, protected QScriptable
{
    Q_OBJECT
public:
    /// Without a root there is nothing to run on.
    explicit ZObjectInstance(ZCZintraRootObjectForScript* raiz);
    ~ZObjectInstance() override;

public slots:
    QObject* objectInfo();

    // Those that do not exist are empty, and keep nothing.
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

protected:
    /// By the alias of its box and its identifier. What was given to the one before is lost.
    void SetObjeto(EMITipoMapObjeto tipo, const QString& senda);
    /// A copy, for an object that wants a record of that table.
    bool SetEntrada(const ZRegister* ficha);
    bool SetEntrada(const ZCZintraRegisterListObjectForScript* lista);

    /// Runs something on the input; false without one.
    template<class F>
    bool Llama(F f);
    /// As the program runs objects of that kind.
    bool Ejecuta();
    /// What a run has found. The script gets it as a record or a list, which lives until the next one.
    void SetResultado(ZCProcesador*);
    QObject* GetResultado() const { return m_resultado.get(); }

    const QPointer<ZCZintraRootObjectForScript> m_raiz;
    const ZCMapObjeto* m_mo = nullptr;
    std::unique_ptr<ZCProcesador> m_entrada;

private:
    ZCDato Variable(const QString& id) const;
    void Escribe(const QString& id, const ZCDato& valor);

    std::unique_ptr<QObject> m_resultado;
};

/// Runs a locator.
class ZFinder : public ZObjectInstance
{
    Q_OBJECT
public:
    using ZObjectInstance::ZObjectInstance;

public slots:
    void setFinder(const QString& szIdRefFinder) { SetObjeto(moLocalizador, szIdRefFinder); }
    bool exec() { return Ejecuta(); }
    /// The record found; null without one.
    QObject* result() const { return GetResultado(); }
};

/// Runs a search.
class ZQuery : public ZObjectInstance
{
    Q_OBJECT
public:
    using ZObjectInstance::ZObjectInstance;

public slots:
    void setQuery(const QString& szIdRefQuery) { SetObjeto(moBusqueda, szIdRefQuery); }
    bool exec() { return Ejecuta(); }
    /// The list found; null without one.
    QObject* result() const { return GetResultado(); }
};

/// Runs a process.
class ZProcess : public ZObjectInstance
{
    Q_OBJECT
public:
    using ZObjectInstance::ZObjectInstance;

    enum RunMode : int { RunInThisThread, RunInNewThread, RunInServer, RunInServerAsync };
    Q_ENUM(RunMode)

public slots:
    void setProcess(const QString& szIdRefProcess) { SetObjeto(moProceso, szIdRefProcess); }
    bool setRegisterIn(ZRegister* registerIn) { return SetEntrada(registerIn); }
    bool setRegisterListIn(ZCZintraRegisterListObjectForScript* registerListIn) { return SetEntrada(registerListIn); }
    /// In a queue of that name, when it runs in a thread of its own.
    bool exec(int nRunIn = RunInThisThread, const QString& szIdRefCola = QString());
    /// The record or list that the process hands over; null without one.
    QObject* result() const { return GetResultado(); }
};

// For importClass
void registerZFinderClass(QScriptEngine*);
void registerZQueryClass(QScriptEngine*);
void registerZProcessClass(QScriptEngine*);
