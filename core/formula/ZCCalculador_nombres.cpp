#include "core/formula/ZCCalculador.h"

#include "core/formula/ZCFormula.h"

bool ZCCalculador::OnChangeIDVariableGlobal(const ZCFormula*, const ZCIdentificadorRef&, const ZCIdentificadorRef&, ZCFormula&) { return false; }
bool ZCCalculador::OnChangeIDConstante(const ZCFormula*, const ZCIdentificadorRef&, const ZCIdentificadorRef&, ZCFormula&) { return false; }
bool ZCCalculador::OnChangeIDFuncion(const ZCFormula*, const ZCIdentificadorRef&, const ZCIdentificadorRef&, ZCFormula&) { return false; }
bool ZCCalculador::OnChangeIDDll(const ZCFormula*, const ZCIdentificadorRef&, const ZCIdentificadorRef&, ZCFormula&) { return false; }
bool ZCCalculador::OnChangeIDFuncionDll(const ZCFormula*, const ZCIdentificadorRef&, const ZCIdentificadorPrimario&, ZCFormula&) { return false; }
bool ZCCalculador::OnChangeIDFichaExtension(const ZCFormula*, const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&, ZCFormula&) { return false; }
bool ZCCalculador::OnChangeIDVariableLocal(const ZCFormula*, const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&, ZCFormula&) { return false; }
bool ZCCalculador::OnChangeIDCampo(const ZCFormula*, const ZCIdentificadorRef&, const ZCIdentificadorPrimario&, ZCFormula&) { return false; }

void ZCCalculador::GetMainObjetosFormula(const ZCFormula&, QList<const ZCMapObjeto*>& objetos) { objetos.clear(); }
void ZCCalculador::GetCamposFormula(const ZCFormula&, QList<const ZCMapObjeto*>&) {}
void ZCCalculador::GetVariablesLocalesFormula(const ZCFormula&, QList<const ZCMapObjeto*>&) {}

void ZCCalculador::SplitParametrosFormula(const QString&, QList<ZCFormula>& formulas) { formulas.clear(); }
QString ZCCalculador::ConvierteSecuenciasDeEscape(const QString& texto) { return texto; }
