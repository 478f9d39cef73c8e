#include "core/model/ZCMapObjeto.h"

bool ZCMapObjeto::OnChangeIDMapObjeto(EMITipoMapObjeto, const ZCIdentificadorRef&, const ZCIdentificadorRef&) { return false; }
bool ZCMapObjeto::OnChangeIDMapObjeto(ZCMapObjeto*, const ZCIdentificadorPrimario&) { return false; }
bool ZCMapObjeto::OnChangeIDSubObjeto(EMITipoMapObjeto, const ZCIdentificadorPrimario&, const ZCIdentificadorPrimario&) { return false; }
bool ZCMapObjeto::OnChangeIDCampo(const ZCIdentificadorRef&, const ZCIdentificadorPrimario&) { return false; }
bool ZCMapObjeto::OnChangeIDIndice(const ZCIdentificadorRef&, const ZCIdentificadorPrimario&) { return false; }
bool ZCMapObjeto::OnChangeIDHistorico(const ZCIdentificadorRef&, const ZCIdentificadorPrimario&) { return false; }
bool ZCMapObjeto::OnChangeIDFuncionDll(const ZCIdentificadorRef&, const ZCIdentificadorPrimario&) { return false; }
