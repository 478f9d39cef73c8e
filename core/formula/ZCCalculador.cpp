#include "core/formula/ZCCalculador.h"

#include "core/formula/ZCFormula.h"

#include <QCoreApplication>

ZCCalculador::ZCCalculador(const ZCRegistro* registro) : m_pRegistro(registro) {}
ZCCalculador::ZCCalculador(const ZCMapObjeto* principal) : m_pMOMain(principal) {}
ZCCalculador::ZCCalculador(const ZCMapObjeto* principal, const ZCMapObjeto* tabla)
    : m_pMOMain(principal), m_pMOTabla(tabla)
{
}
ZCCalculador::~ZCCalculador() = default;

void ZCCalculador::Init() {}

ZCDato ZCCalculador::Calcular(const ZCFormula&) { return ZCDato(); }
ZCDato ZCCalculador::CalcularJavaScript(const ZCFormula&, QString*) { return ZCDato(); }
bool ZCCalculador::Verificar(const ZCFormula&, QString&) { return true; }

ZCDato ZCCalculador::RunMapFuncion(const ZCMapObjeto*, QList<ZCDato>&) { return ZCDato(); }
QObject* ZCCalculador::GetAppForJavaScript() { return nullptr; }
QString ZCCalculador::GetIPServidor() const { return QString(); }
QString ZCCalculador::GetIPCliente() const { return QString(); }
ZCDato ZCCalculador::GetCampo(const QString&) { return ZCDato(); }
ZCDato ZCCalculador::GetCampo(const QString&, const QString&) { return ZCDato(); }
bool ZCCalculador::IsEmptyCampo(const QString&) { return false; }
bool ZCCalculador::HaCambiadoCampo(const QString&) { return false; }
ZCDato ZCCalculador::GetOldCampo(const QString&) { return ZCDato(); }
ZCDato ZCCalculador::GetOldCampo(int) { return ZCDato(); }
ZCDato ZCCalculador::GetVariableGlobal(const ZCIdentificadorRef&) { return ZCDato(); }
ZCDato ZCCalculador::GetVariableGlobal(const ZCIdentificadorRef&, int) { return ZCDato(); }
void ZCCalculador::GetCampo(int, QString& texto) const { texto.clear(); }
const ZCMapObjeto* ZCCalculador::GetMapTabla(const ZCIdentificadorPrimario& ext) { return ext.IsEmpty() ? m_pMOTabla : nullptr; }
ZCDato ZCCalculador::GetCampo(const ZCIdentificadorPrimario&, const QString&) { return ZCDato(); }
ZCDato ZCCalculador::GetCampo(const ZCIdentificadorPrimario&, const QString&, const QString&) { return ZCDato(); }
bool ZCCalculador::IsEmptyCampo(const ZCIdentificadorPrimario&, const QString&) { return false; }
bool ZCCalculador::HaCambiadoCampo(const ZCIdentificadorPrimario&, const QString&) { return false; }
const ZCRegistro* ZCCalculador::GetRegistro() const { return m_pRegistro; }

void ZCCalculador::GetCampo(int, ZCDecimal& valor) const { valor = 0; }
void ZCCalculador::GetCampo(int, QDate& valor) const { valor = QDate::currentDate(); }
void ZCCalculador::GetCampo(int, QTime& valor) const { valor = QTime::currentTime(); }
void ZCCalculador::GetCampo(int, QDateTime& valor) const { valor = QDateTime::currentDateTime(); }
bool ZCCalculador::IsEmptyCampo(int) const { return false; }
bool ZCCalculador::HaCambiadoCampo(int) const { return false; }

const ZCDato* ZCCalculador::GetVariableLocal(const ZCIdentificadorPrimario&) { return nullptr; }

const ZCDato& ZCCalculador::GetVariableSistema(int n) const
{
    static const ZCDato vacia;
    return n >= 0 && n < 8 ? m_aVariablesSistema[n] : vacia;
}

void ZCCalculador::SetVariableSistema(int n, const ZCDato& valor)
{
    if (n >= 0 && n < 8)
        m_aVariablesSistema[n] = valor;
}

void ZCCalculador::throwErrorCampoInexistente(const QString& campo)
{
    m_szError = tr("Error: Campo inexistente %1").arg(campo);
    throw m_szError;
}

void ZCCalculador::throwErrorVariableInexistente(const QString& variable)
{
    m_szError = tr("Error: Variable inexistente %1").arg(variable);
    throw m_szError;
}

void SendMensajeErrorFormula(const QString&) {}
