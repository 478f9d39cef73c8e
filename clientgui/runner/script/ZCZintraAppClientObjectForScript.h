/*
 * Declares the application object that scripts in the client work with, as overrides of a core
 * class: running objects, rebuilding indexes and data areas, printing, screen and style, global
 * variables and mail. It works on a session object that it holds by reference and does not own.
 * The three rebuilding methods have one signature, which fits a single private helper that is told
 * by a method pointer what to run.
 */
#pragma once

#include "core/script/ZCZintraApplicationObjectForScript.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <memory>

class ZCMainSucursalRun;
class ZCMainSucursalRunData;
class ZScreen;

/// What scripts of the client see as theApp, from the session at the root.
class ZCZintraAppClientObjectForScript : public ZCZintraApplicationObjectForScript
{
    Q_OBJECT
public:
    explicit ZCZintraAppClientObjectForScript(ZCMainSucursalRun& sucursal, QObject* padre = nullptr);
    // Defined out of line because ZScreen is only forward declared here, and unique_ptr needs the
    // complete type where the destructor is compiled.
    ~ZCZintraAppClientObjectForScript() override;

    ZCProcesador* CrearProcesadorSinOrigen() override;
    ZCProcesador* EjecutarObjeto(const ZCMapObjeto* objeto, ZCProcesador* procesador, bool& aceptado) override;

    QObject* mainProjectInfo() override;
    int globalVarArraySize(const QString& szIdRefVar) override;
    QString userName() const override;
    bool isAdministrator() const override;
    QString clientCachePath() const override;

    bool regenIndexes(const QString& szIdRefTabla, bool bProgressDialog) override;
    bool regenDataArea(const QString& szIdRefTabla, bool bProgressDialog) override;
    bool regenComplexIndex(const QString& szIdRefIdxComplejo, bool bProgressDialog) override;

    void printReport(ZCZintraRegisterListObjectForScript* pRegList, const QString& szIdRefReport,
                     const QString& szIdRefLogicPrinter) override;
    void printReportToPrinter(ZCZintraRegisterListObjectForScript* pRegList, const QString& szIdRefReport,
                              const QString& szPrinterName, bool bHighRes) override;
    void printReportToFile(ZCZintraRegisterListObjectForScript* pRegList, const QString& szIdRefReport,
                           const QString& szPath) override;

    QObject* screen() override;
    bool setStyle(const QString& szStyleName) override;
    QString style() const override;
    QStringList styles() const override;
    QObject* sslInfo() const override;

protected:
    bool LeeGlobal(const ZCIdentificadorRef&, int indice, ZCDato&) override;
    void EscribeGlobal(const ZCIdentificadorRef&, int indice, const ZCDato&) override;
    bool ConDatos(const std::function<bool(ZCDatosProceso&)>&) override;
    void Manda(const ZCZatpMail&) override;
    QList<ZCZatpMail> GetSinLeer() override;
    void BuscaServidorImpresion() const override;

private:
    using Regenera = bool (ZCMainSucursalRunData::*)(const ZCIdentificadorPrimario&, bool progreso, QWidget* padre);
    // `ref` is the text given by the script, while the method pointed to takes a
    // ZCIdentificadorPrimario, so the text has to be resolved before the call.
    bool Regenerar(const QString& ref, bool progreso, Regenera);

    // Must outlive this object: a reference can be neither null nor changed later.
    ZCMainSucursalRun& m_sucursal;
    std::unique_ptr<ZScreen> m_pantalla;
};
