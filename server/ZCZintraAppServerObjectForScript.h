#pragma once

#include "core/script/ZCZintraApplicationObjectForScript.h"

/// What scripts of the server see as theApp: one object for all who work there. It answers for the request or process
/// at work on its thread: with the variables, user, baskets and mail of its session. Nobody sits before the server, so
/// that what needs windows is empty.
class ZCZintraAppServerObjectForScript : public ZCZintraApplicationObjectForScript
{
public:
    ZCProcesador* CrearProcesadorSinOrigen() override;
    ZCProcesador* EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador, bool& aceptado) override;

    /// A copy, as the project's own belongs to everybody.
    QObject* staticTableItemImage(const QString& szIdRefTable, int nItemIndex) const override;
    /// The folder belongs to everybody, too.
    bool setCurrentPath(const QString&) const override { return false; }
    QObject* mainProjectInfo() override;
    /// Nothing for formulas that stand in records: there are other people's solutions here.
    QObject* projectInfo(const QString& szAlias) override;
    int globalVarArraySize(const QString& szIdRefVar) override;
    QString userName() const override;
    bool isAdministrator() const override;
    QString clientCachePath() const override { return {}; }
    // Clients alone do these, as their instructions: who has the run hears that they have been left out.
    bool regenIndexes(const QString&, bool) override { return Salta("regenIndexes()"); }
    bool regenDataArea(const QString&, bool) override { return Salta("regenDataArea()"); }
    bool regenComplexIndex(const QString&, bool) override { return Salta("regenComplexIndex()"); }
    void printReport(ZCZintraRegisterListObjectForScript*, const QString&, const QString&) override
    {
        Salta("printReport()");
    }
    void printReportToPrinter(ZCZintraRegisterListObjectForScript*, const QString&, const QString&, bool) override
    {
        Salta("printReportToPrinter()");
    }
    void printReportToFile(ZCZintraRegisterListObjectForScript*, const QString&, const QString&) override
    {
        Salta("printReportToFile()");
    }

protected:
    bool LeeGlobal(const ZCIdentificadorRef&, int indice, ZCDato&) override;
    void EscribeGlobal(const ZCIdentificadorRef&, int indice, const ZCDato&) override;
    bool ConDatos(const std::function<bool(ZCDatosProceso&)>&) override;
    void Manda(const ZCZatpMail&) override;
    QList<ZCZatpMail> GetSinLeer() override;

private:
    static bool Salta(const char* funcion);
};
