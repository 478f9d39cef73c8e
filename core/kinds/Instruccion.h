#pragma once

#include "core/kinds/Comun.h"
#include "core/kinds/ZCNombresEnum.h"

enum EMIComandoInstruccion : int;

// One line of a list of instructions: a command of the catalogue with up to six parameters.

extern const ZCNombresEnum _apszMOInstruccionOrdenes;

extern const ZCNombresEnum _apszMOInstruccionIconosMensaje;

extern const ZCNombresEnum _apszMOInstruccionTiposDato;

extern const ZCNombresEnum _apszMOInstruccionRecursivo;

extern const ZCNombresEnum _apszMOInstruccionSendaCompleta;

extern const ZCNombresEnum _apszMOInstruccionModosAperturaFichero;

extern const ZCNombresEnum _apszMOInstruccionModosEjecucion;

extern const ZCNombresEnum _apszMOInstruccionEsperarRespuesta;

extern const ZCNombresEnum _apszMOInstruccionModosLanzarAplicacion;

extern const ZCNombresEnum _apszMOInstruccionFichasProcesar;

extern const ZCNombresEnum _apszMOInstruccionOrdenBytes;

extern const ZCNombresEnum _apszMOInstruccionTiposCarpetasSDZ;

extern const ZCNombresEnum _apszMOInstruccionDockFeatures;

extern const ZCNombresEnum _apszMOInstruccionTipoOrigenDefinicionInfExt;

extern const ZCNombresEnum _apszMOInstruccionTipoFicheroExportarInfExt;

// clang-format off
/// The properties, by index.
enum : int {
    Instruccion_Comando, Instruccion_Parametro1, Instruccion_Parametro2, Instruccion_Parametro3,
    Instruccion_Parametro4, Instruccion_Parametro5, Instruccion_Parametro6, Instruccion_Desactivada,
    Instruccion_NumeroPropiedades
};

inline EMIComandoInstruccion GetComandoInstruccion(const ZCMapObjeto* o) { return EMIComandoInstruccion(o->Propiedad<qint16>(Instruccion_Comando)); }
inline bool SetComandoInstruccion(ZCMapObjeto* o, EMIComandoInstruccion v) { return o->SetDataPropiedad(Instruccion_Comando, qint16(v)); }
inline bool GetDesactivadaInstruccion(const ZCMapObjeto* o) { return o->Propiedad<bool>(Instruccion_Desactivada); }

/// Empty for n outside 1 to 6.
const QString& GetParamInstruccion(const ZCMapObjeto*, int n);
/// False for n outside 1 to 6.
bool SetParamInstruccion(ZCMapObjeto*, int n, const QString&);
inline bool IsEmptyParamInstruccion(const ZCMapObjeto* o, int n) { return GetParamInstruccion(o, n).isEmpty(); }
/// With all instructions below it. Those that were off before it stay off when it comes on again.
void SetDesactivadaInstruccion(ZCMapObjeto*, bool);
/// The block that holds the instruction; null at the top of the list.
ZCMapObjeto* GetInstruccionPadreInstruccion(const ZCMapObjeto*);
/// The object whose list holds the instruction.
const ZCMapObjeto* GetProcesoInstruccion(const ZCMapObjeto*);
// The catalogue's answers for the command of an instruction.
int GetNumeroParametrosComandoInstruccion(const ZCMapObjeto*);
int GetNumeroMinimoParametrosComandoInstruccion(const ZCMapObjeto*);
QString GetDescripcionComandoInstruccion(const ZCMapObjeto*);
void GetMimeSourceIcosComandoInstruccion(const ZCMapObjeto*, QString& ruta);
bool AceptaOrigenNingunoInstruccion(const ZCMapObjeto*);
bool AceptaOrigenFichaInstruccion(const ZCMapObjeto*);
bool AceptaOrigenListaInstruccion(const ZCMapObjeto*);
bool TransaccionaInstruccion(const ZCMapObjeto*);
/// Parameter n declares a local variable.
bool EsParamVariableLocal(const ZCMapObjeto*, int n);
/// The main object has a variable of that name.
bool ExisteVariableLocal(const ZCMapObjeto*, const ZCIdentificadorPrimario&);
/// The command may stand at the place of the instruction; without one, at a place without origin.
bool GetPermiteComandoInstruccion(const ZCMapObjeto*, EMIComandoInstruccion);
/// Why the command cannot be chosen at the place of the instruction, for people. Empty when it can.
QString GetImpedimentoComandoInstruccion(const ZCMapObjeto*, EMIComandoInstruccion);
/// The instruction in one line.
QString GetDescripcionInstruccion(const ZCMapObjeto*);
/// The same with "***" for passwords, as people and logs may see it.
QString GetDescripcionPublicaInstruccion(const ZCMapObjeto*);
/// Who gives it what it works on: a block around it, or the object whose list holds it.
const ZCMapObjeto* GetDadorInstruccion(const ZCMapObjeto*);
/// What a called object hands over to the block of the instruction.
EMIOrigenDeDatos GetDestinoCalculadoInstruccion(const ZCMapObjeto*, ZCIdentificadorRef& tabla);
/// The table that a command gives to its block; unchanged when it gives none.
void GetTablaDestinoInstruccion(const ZCMapObjeto*, ZCIdentificadorRef& tabla);
/// The table of the place of the instruction.
ZCMapObjeto* GetTablaOrigenInstruccion(const ZCMapObjeto*);
EMIOrigenDeDatos GetDestinoProcesoInstruccion(const ZCMapObjeto*, ZCIdentificadorRef& tabla);
/// The nearest earlier instruction with the command whose parameter n (-1: any) is `texto`.
/// Without an instruction to start from, the search starts at the end of `contenedor`.
ZCMapObjeto* BuscaInstruccionPrevia(EMIComandoInstruccion, const ZCMapObjeto*, int n, const QString& texto, const ZCContenedorMapObjetos* contenedor);
ZCMapObjeto* BuscaInstruccionesPrevias(const QList<EMIComandoInstruccion>&, const ZCMapObjeto*, int n, const QString& texto, const ZCContenedorMapObjetos* contenedor);
/// The object behind the handler that parameter 1 names.
ZCMapObjeto* GetObjetoManejadorInstruccion(const ZCMapObjeto*);
/// The other object whose local variables parameter 2 names: that of a handler, or a view.
ZCMapObjeto* GetObjetoDeVariablesInstruccion(const ZCMapObjeto*);
/// The object shown by the control that parameter 1 names.
const ZCMapObjeto* GetMapObjetoByIdCompuestoControl(const ZCMapObjeto*);
EMIOrigenDeDatos GetOrigenIdCompuestoControl(const ZCMapObjeto*, ZCIdentificadorRef& tabla);
// clang-format on

/// The first active line below an object, at any depth, that meets a condition; null when there is none. With `detras`
/// only of those that come after this line of the object.
template<class Es>
const ZCMapObjeto* BuscaLinea(const ZCMapObjeto* dueno, const Es& es, const ZCMapObjeto* detras = nullptr)
{
    for (const ZCMapObjeto* linea :
         GetSubObjetos(dueno, moInstruccion).mid(detras ? dueno->LocalizaObjeto(detras) + 1 : 0)) {
        if (GetDesactivadaInstruccion(linea))
            continue;
        if (es(linea))
            return linea;
        if (const ZCMapObjeto* dentro = BuscaLinea(linea, es))
            return dentro;
    }
    return nullptr;
}

// Called by the object itself.
void OnInitInstruccion(ZCMapObjeto*);
bool OnDeleteInstruccion(ZCMapObjeto*);
bool IsEnablePropiedadInstruccion(int, ZCMapObjeto*);
bool PreSetPropiedadInstruccion(int, ZCMapObjeto*, void*);
void PostSetPropiedadInstruccion(int, ZCMapObjeto*);
void GetTablaPropiedadInstruccion(int, ZCMapObjeto*, ZCIdentificadorRef&);
void GetItemsPropiedadInstruccion(int, ZCMapObjeto*, ZCEnumList&);
EMITipoDeDato ResuelvePropiedadVariable_Instruccion(int, const ZCMapObjeto*, EMITipoMapObjeto*, EMITipoEditor*);
EMIOrigenDeDatos GetOrigenInstruccion(const ZCMapObjeto*, ZCIdentificadorRef&);
EMIOrigenDeDatos GetDestinoInstruccion(const ZCMapObjeto*, ZCIdentificadorRef&);
ZCMapObjeto* GetObjetoPropiedadInstruccion(int, const ZCMapObjeto*);
void GetErroresInstruccion(const ZCMapObjeto*, ZCMapErrorInfo*);
bool PuedeFaltarInstruccion(int, const ZCMapObjeto*);
