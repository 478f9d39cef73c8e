/*
 * Fills in the virtual methods of the script object with fixed answers, so that code can be tried
 * without a run. The public methods of the base class still work on top of them, and meet empty
 * variables.
 */
#pragma once

#include "core/script/ZCZintraApplicationObjectForScript.h"

class ZCMapCaja;

/// What scripts see as theApp where their box is edited and nothing runs: its projects and constants, and neutral
/// answers to all the rest.
class ZCZintraAppEditObjectForScript : public ZCZintraApplicationObjectForScript
{
    Q_OBJECT
public:
    /// The box stays the caller's.
    explicit ZCZintraAppEditObjectForScript(ZCMapCaja* caja, QObject* padre = nullptr);

    ZCProcesador* CrearProcesadorSinOrigen() override { return nullptr; }
    ZCProcesador* EjecutarObjeto(const ZCMapObjeto*, ZCProcesador*, bool&) override { return nullptr; }

    QObject* mainProjectInfo() override;
    // The base class would read an empty value here and give false.
    bool globalVarToBool(const QString&) override { return true; }
    bool globalVarArrayToBool(const QString&, int) override { return true; }
    int globalVarArraySize(const QString&) override { return 0; }
    QString userName() const override { return QStringLiteral("username"); }
    bool isAdministrator() const override { return false; }
    QString clientCachePath() const override { return QStringLiteral("path"); }
    bool regenIndexes(const QString&, bool) override { return true; }
    bool regenDataArea(const QString&, bool) override { return true; }
    bool regenComplexIndex(const QString&, bool) override { return true; }

protected:
    // False makes the base class answer with an empty text, whatever the variable.
    bool LeeGlobal(const ZCIdentificadorRef&, int, ZCDato&) override { return false; }
    void EscribeGlobal(const ZCIdentificadorRef&, int, const ZCDato&) override {}
    // The function is not called, so basket operations report success and leave their list
    // untouched.
    bool ConDatos(const std::function<bool(ZCDatosProceso&)>&) override { return true; }
    void Manda(const ZCZatpMail&) override {}
    QList<ZCZatpMail> GetSinLeer() override;

private:
    // Used without a check: it must not be null and has to outlive this object.
    ZCMapCaja* const m_caja;
};
