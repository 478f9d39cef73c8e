#pragma once

#include "core/script/ZCZintraApplicationObjectForScript.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <functional>
#include <memory>

class ZCMainSucursalRun;
class ZCMainSucursalRunApp;
class ZCMainSucursalRunData;
class ZCTabladir;
class ZScreen;

/// What scripts of the client see as theApp, from the session at the root.
class ZCZintraAppClientObjectForScript : public ZCZintraApplicationObjectForScript
{
    Q_OBJECT
public:
    explicit ZCZintraAppClientObjectForScript(ZCMainSucursalRun& sucursal, QObject* padre = nullptr);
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

    bool getBasket(const QString& szIdRefCesta, ZCZintraRegisterListObjectForScript* pZRL) override;
    bool setBasket(const QString& szIdRefCesta, ZCZintraRegisterListObjectForScript* pZRL) override;
    void appendToBasket(const QString& szIdRefCesta, ZRegister* pZR) override;
    void appendToBasket(const QString& szIdRefCesta, ZCZintraRegisterListObjectForScript* pZRL) override;
    void removeFromBasket(const QString& szIdRefCesta, ZRegister* pZR) override;
    void removeFromBasket(const QString& szIdRefCesta, ZCZintraRegisterListObjectForScript* pZRL) override;

    void printReport(ZCZintraRegisterListObjectForScript* pRegList, const QString& szIdRefReport,
                     const QString& szIdRefLogicPrinter) override;
    void printReportToPrinter(ZCZintraRegisterListObjectForScript* pRegList, const QString& szIdRefReport,
                              const QString& szPrinterName, bool bHighRes) override;
    void printReportToFile(ZCZintraRegisterListObjectForScript* pRegList, const QString& szIdRefReport,
                           const QString& szPath) override;

    void sendUserMessage(const QString& szUser, const QString& szAsunto, const QString& szMsg) override;
    void sendUserWarning(const QString& szUser, const QString& szAsunto, const QString& szMsg) override;
    void sendUserAlert(const QString& szUser, const QString& szAsunto, const QString& szMsg) override;
    QString getUserMessages() override;

    QObject* screen() override;
    bool setStyle(const QString& szStyleName) override;
    QString style() const override;
    QStringList styles() const override;
    QObject* sslInfo() const override;

protected:
    bool LeeGlobal(const ZCIdentificadorRef&, int indice, ZCDato&) override;
    void EscribeGlobal(const ZCIdentificadorRef&, int indice, const ZCDato&) override;

private:
    using Regenera = bool (ZCMainSucursalRunData::*)(const ZCIdentificadorPrimario&, bool progreso, QWidget* padre);
    bool Regenerar(const QString& ref, bool progreso, Regenera);
    /// Does something with a basket and its table; false without one.
    template<class F>
    bool ConCesta(const QString& ref, F f);
    template<class T>
    bool CambiaCesta(const QString& ref, const T* objeto, const std::function<void(ZCTabladir&)>& cambia);
    void Escribe(quint8 tipo, const QString& usuario, const QString& asunto, const QString& texto);

    ZCMainSucursalRun& m_sucursal;
    std::unique_ptr<ZScreen> m_pantalla;
};
