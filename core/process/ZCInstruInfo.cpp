/*
 * Answers questions about instruction commands and their groups with one fixed neutral value per
 * function, whatever the arguments: empty text, 0, false or a "none" kind of enumerator. Nothing
 * is stored, so the functions can be called in any order and from any thread.
 */
#include "core/process/ZCInstruInfo.h"

#include "core/kinds/Variable.h"

QString GetDescripcionComandoInstruccion(EMIComandoInstruccion) { return {}; }
// The path comes back through the reference; what the caller had in it is lost.
void GetMimeSourceIcosComandoInstruccion(EMIComandoInstruccion, QString& ruta) { ruta.clear(); }
int GetNumeroParametrosComandoInstruccion(EMIComandoInstruccion) { return 0; }
int GetNumeroMinimoParametrosComandoInstruccion(EMIComandoInstruccion) { return 0; }
bool AceptaOrigenComandoInstruccion(EMIComandoInstruccion, EMIOrigenDeDatos) { return false; }
bool AceptaOrigenNingunoInstruccion(EMIComandoInstruccion) { return false; }
bool AceptaOrigenFichaInstruccion(EMIComandoInstruccion) { return false; }
bool AceptaOrigenListaInstruccion(EMIComandoInstruccion) { return false; }
bool TransaccionaInstruccion(EMIComandoInstruccion) { return false; }
bool EsInstruccionGUI(EMIComandoInstruccion) { return false; }
bool HayDestinoInstruccion(EMIComandoInstruccion) { return false; }
EMIDestinoInstruccion GetDestinoInstruccion(EMIComandoInstruccion) { return diSinBloque; }
QString GetDescripcionParamInstruccion(EMIComandoInstruccion, int) { return {}; }
EMITipoDeDato GetTipoDeDatoParamInstruccion(EMIComandoInstruccion, int) { return tdNinguno; }
EMITipoMapObjeto GetTipoMapObjetoParamInstruccion(EMIComandoInstruccion, int) { return moNinguno; }
EMITipoEditor GetTipoEditorParamInstruccion(EMIComandoInstruccion, int) { return teNormal; }
bool DeclaraVariableLocalParamInstruccion(EMIComandoInstruccion, int) { return false; }
bool DeclaraVariableLocalInstruccion(EMIComandoInstruccion) { return false; }
// The number -1 cast to the enum, where the neighbours return a named enumerator. Compare with the
// same cast, and don't use it as an index.
EMITipoVariable GetTipoVariableParamInstruccion(EMIComandoInstruccion, int) { return EMITipoVariable(-1); }
bool EsContrasenaParamInstruccion(EMIComandoInstruccion, int) { return false; }
QString GetDescripcionGrupoInstrucciones(EINGruposInstrucciones) { return {}; }
EINGruposInstrucciones GetGrupoInstrucciones(EMIComandoInstruccion) { return giRaiz; }
// Replaces, doesn't append: a list that comes in with 3 commands goes out with 0.
void GetInstruccionesDelGrupo(EINGruposInstrucciones, QList<EMIComandoInstruccion>& comandos) { comandos.clear(); }
// With no subgroups for any group, a walk down the tree ends at the group it starts from.
void GetSubgruposDelGrupoInstruccion(EINGruposInstrucciones, QList<int>& subgrupos) { subgrupos.clear(); }
