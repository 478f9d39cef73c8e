#include "core/formula/ZCCalculador.h"
#include "core/records/ZCFicha.h"

ZCFicha::ZCFicha() = default;
ZCFicha::ZCFicha(const ZCFicha& otra) : ZCObjeto(otra) {}
ZCFicha::~ZCFicha() = default;
void ZCFicha::CrearRegistro(const ZCMapObjeto*) {}
void ZCFicha::SetRegistroExterno(ZCRegistro*) {}
ZCCalculador* ZCFicha::GetCalculador() { return {}; }
void ZCFicha::SetCalculador(ZCCalculador*) {}
void ZCFicha::Init() {}
void ZCFicha::InitContenidos() {}
void ZCFicha::CopyFrom(const ZCFicha*) {}
bool ZCFicha::EsTuTabla(const ZCIdentificadorRef&) const { return {}; }
void ZCFicha::SetCampo(int, const QString&) {}
void ZCFicha::SetCampo(int, const ZCDato&) {}
void ZCFicha::SetCampo(int, const QVariant&) {}
void ZCFicha::SetCampo(int, const QDateTime&) {}
void ZCFicha::SetCampo(int, const QImage&) {}
void ZCFicha::OnChangeCampo(int) {}
void ZCFicha::CalculaContenidoIncialCamposDependientes() {}
bool ZCFicha::IsEmpty(int) const { return {}; }
bool ZCFicha::HaCambiado(int) const { return {}; }
void ZCFicha::GetCampoBuffer(int, QByteArray&) {}
void ZCFicha::GetCampoBuffer(const QString&, QByteArray&) {}
void ZCFicha::GetCampo_DefaultLocaleFormat(int, QString&) {}
int ZCFicha::GetKeylen(const ZCIdentificadorPrimario&) const { return {}; }
int ZCFicha::GetKeylen(int) const { return {}; }
int ZCFicha::GetKeylenCodigo() const { return {}; }
const char* ZCFicha::GetClaveCodigo() { return {}; }
ZCFicha* ZCFicha::GetFichaMaestro(const ZCIdentificadorPrimario&) { return {}; }
void ZCFicha::InitFichaMaestro(const ZCIdentificadorPrimario&) {}
void ZCFicha::InitFichaMaestroExterna(const ZCIdentificadorPrimario&, ZCFicha*) {}
void ZCFicha::CheckAllFichasMaestros() {}
bool ZCFicha::EsFichaMaestroDelCampo(int, ZCFicha*) { return {}; }
void ZCFicha::CampoToFichaMaestro(int) {}
void ZCFicha::FichaMaestroToCampo(int) {}
bool ZCFicha::CalcularCampoPunteroIndirecto(int, QByteArray&) { return {}; }
void ZCFicha::SetMaestro(int, ZCFicha*) {}
bool ZCFicha::InducirMaestro(ZCFicha*) { return {}; }
ZCFicha* ZCFicha::TicarMaestroOrInitContenidosMaestro(const ZCIdentificadorPrimario&) { return {}; }
ZCIdentificadorPrimario ZCFicha::GetIdCampoPunteroParaTablaExtension(const ZCIdentificadorRef&) { return {}; }
ZCFicha* ZCFicha::GetFichaExtensionParaTablaExtension(const ZCIdentificadorRef&) { return {}; }
ZCFicha* ZCFicha::GetLockFichaExtensionParaTablaExtension(const ZCIdentificadorRef&, unsigned int) { return {}; }
ZCFicha* ZCFicha::AltaFichaExtensionParaTablaExtension(const ZCIdentificadorRef&, unsigned int) { return {}; }
bool ZCFicha::BajaFichaExtensionParaTablaExtension(const ZCIdentificadorRef&, unsigned int) { return {}; }
void ZCFicha::OlvidaCalculador() {}
const ZCDisenoTabla::Campo* ZCFicha::BuscaCampo(int) const { return {}; }
const ZCDisenoTabla::Campo* ZCFicha::BuscaCampo(const ZCIdentificadorPrimario&) const { return {}; }
