#pragma once

#include "core/values/ZCDato.h"

#include <QObject>
#include <QScriptable>
#include <QVariant>

#include <exception>

class ZCCalculador;
class ZCInfoTableObjectForScript;

/// What a formula written in JavaScript sees as theRegister: the fields, variables and session of an evaluator. Scripts
/// get the empty text, 0, false or an invalid date for what does not exist, and never an error.
///
/// Fields go by identifier, or path through links, and by position. A script's null fits both, which would end the
/// script: it has a form of its own (void*).
class ZCZintraObjectForScript : public QObject, protected QScriptable
{
    Q_OBJECT
public:
    explicit ZCZintraObjectForScript(ZCCalculador* calculador) : m_pCalculador(calculador) {}

    /// Not owned; null without one.
    virtual ZCCalculador* GetCalculador() const { return m_pCalculador; }
    void SetCalculador(ZCCalculador* calculador) { m_pCalculador = calculador; }

    /// What an evaluator threw inside a script: who runs the script takes it and throws it again.
    std::exception_ptr m_excepcionScript;

public slots:
    ZCInfoTableObjectForScript* tableInfo();

    QString fieldToString(const QString& szIDCompuestoCampo) { return Campo(szIDCompuestoCampo).GetTextoConSiglo(); }
    double fieldToDouble(const QString& szIDCompuestoCampo) { return Campo(szIDCompuestoCampo).GetValor().toDouble(); }
    qlonglong fieldToInt(const QString& szIDCompuestoCampo) { return Campo(szIDCompuestoCampo).GetValor().toInt64(); }
    bool fieldToBool(const QString& szIDCompuestoCampo) { return Campo(szIDCompuestoCampo).GetValor().toInt32(); }
    QDateTime fieldToDateTime(const QString& szIDCompuestoCampo) { return Campo(szIDCompuestoCampo).GetTiempo(); }
    QDate fieldToDate(const QString& szIDCompuestoCampo) { return Campo(szIDCompuestoCampo).GetFecha(); }
    QTime fieldToTime(const QString& szIDCompuestoCampo) { return Campo(szIDCompuestoCampo).GetHora(); }
    bool isFieldEmpty(const QString& szIDCompuestoCampo);
    bool isFieldModified(const QString& szIDCompuestoCampo);

    QString fieldToString(int nCampo) { return fieldToString(Identificador(nCampo)); }
    double fieldToDouble(int nCampo) { return fieldToDouble(Identificador(nCampo)); }
    qlonglong fieldToInt(int nCampo) { return fieldToInt(Identificador(nCampo)); }
    bool fieldToBool(int nCampo) { return fieldToBool(Identificador(nCampo)); }
    QDateTime fieldToDateTime(int nCampo) { return fieldToDateTime(Identificador(nCampo)); }
    QDate fieldToDate(int nCampo) { return fieldToDate(Identificador(nCampo)); }
    QTime fieldToTime(int nCampo) { return fieldToTime(Identificador(nCampo)); }
    bool isFieldEmpty(int nCampo) { return isFieldEmpty(Identificador(nCampo)); }
    bool isFieldModified(int nCampo) { return isFieldModified(Identificador(nCampo)); }

    QString fieldToString(void*) { return {}; }
    double fieldToDouble(void*) { return 0; }
    qlonglong fieldToInt(void*) { return 0; }
    bool fieldToBool(void*) { return false; }
    QDateTime fieldToDateTime(void*) { return {}; }
    QDate fieldToDate(void*) { return {}; }
    QTime fieldToTime(void*) { return {}; }
    bool isFieldEmpty(void*) { return true; }
    bool isFieldModified(void*) { return false; }

    /// Computes the formula that a field holds, when the field is made for formulas over this table.
    QVariant calcDynamicFormula(const QString& szIDCompuestoCampo);

    // As the record was read.
    QString oldFieldToString(const QString& szIDPrimarioCampo) { return Viejo(szIDPrimarioCampo).GetTextoConSiglo(); }
    double oldFieldToDouble(const QString& szIDPrimarioCampo) { return Viejo(szIDPrimarioCampo).GetValor().toDouble(); }
    qlonglong oldFieldToInt(const QString& szIDPrimarioCampo) { return Viejo(szIDPrimarioCampo).GetValor().toInt64(); }
    bool oldFieldToBool(const QString& szIDPrimarioCampo) { return Viejo(szIDPrimarioCampo).GetValor().toInt32(); }
    QDateTime oldFieldToDateTime(const QString& szIDPrimarioCampo) { return Viejo(szIDPrimarioCampo).GetTiempo(); }
    QDate oldFieldToDate(const QString& szIDPrimarioCampo) { return Viejo(szIDPrimarioCampo).GetFecha(); }
    QTime oldFieldToTime(const QString& szIDPrimarioCampo) { return Viejo(szIDPrimarioCampo).GetHora(); }
    QString oldFieldToString(int nCampo) { return Viejo(nCampo).GetTextoConSiglo(); }
    double oldFieldToDouble(int nCampo) { return Viejo(nCampo).GetValor().toDouble(); }
    qlonglong oldFieldToInt(int nCampo) { return Viejo(nCampo).GetValor().toInt64(); }
    bool oldFieldToBool(int nCampo) { return Viejo(nCampo).GetValor().toInt32(); }
    QDateTime oldFieldToDateTime(int nCampo) { return Viejo(nCampo).GetTiempo(); }
    QDate oldFieldToDate(int nCampo) { return Viejo(nCampo).GetFecha(); }
    QTime oldFieldToTime(int nCampo) { return Viejo(nCampo).GetHora(); }
    QString oldFieldToString(void*) { return {}; }
    double oldFieldToDouble(void*) { return 0; }
    qlonglong oldFieldToInt(void*) { return 0; }
    bool oldFieldToBool(void*) { return false; }
    QDateTime oldFieldToDateTime(void*) { return {}; }
    QDate oldFieldToDate(void*) { return {}; }
    QTime oldFieldToTime(void*) { return {}; }

    // Local variables.
    QString varToString(const QString& szID) { return Variable(szID).GetTextoConSiglo(); }
    double varToDouble(const QString& szID) { return Variable(szID).GetValor().toDouble(); }
    qlonglong varToInt(const QString& szID) { return Variable(szID).GetValor().toInt64(); }
    bool varToBool(const QString& szID) { return Variable(szID).GetValor().toInt32(); }
    QDateTime varToDateTime(const QString& szID) { return Variable(szID).GetTiempo(); }
    QDate varToDate(const QString& szID) { return Variable(szID).GetFecha(); }
    QTime varToTime(const QString& szID) { return Variable(szID).GetHora(); }

    int listSize() { return Sistema(0).GetValor().toInt32(); }
    int listPos() { return Sistema(1).GetValor().toInt32(); }
    int currentPage() { return Sistema(2).GetValor().toInt32(); }
    int lastPage() { return Sistema(3).GetValor().toInt32(); }
    QString userName() { return Sistema(4).GetTexto(); }
    QString clientCachePath() { return Sistema(5).GetTexto(); }
    bool isAdministrator() { return Sistema(6).GetValor().toInt32(); }
    /// The old value of a field whose table is being given another layout.
    QVariant interchangeDat();

protected:
    /// Where an exception is kept that must not cross the script engine.
    virtual std::exception_ptr& Aparcada() { return m_excepcionScript; }

private:
    template<class T, class F>
    T Lee(const T& neutro, F f);
    /// Of a field by its position; empty when there is none.
    QString Identificador(int campo) const;
    ZCDato Campo(const QString& ruta);
    ZCDato Viejo(const QString& campo);
    ZCDato Viejo(int campo);
    ZCDato Variable(const QString& id);
    ZCDato Sistema(int n);

    ZCCalculador* m_pCalculador;
};
