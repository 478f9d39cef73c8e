#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/LoEscrito.h"
#include "core/kinds/Proceso.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/Trigger.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/store/ZCMapEstibador.h"

#include <QHash>
#include <QSet>

#include <algorithm>

// A line changes the record or the list of its place, which mostly is a copy. Somebody has to take it afterwards: the
// block in which the line stands, a later line, or whoever has started the process. In doubt somebody does.

namespace {

/// Whether the line, or one in its block, is such a one.
template<class F>
bool HayDentro(const ZCMapObjeto* linea, F es)
{
    const ZCSublista dentro = GetSubObjetos(linea, moInstruccion);
    return !GetDesactivadaInstruccion(linea) &&
           (es(linea) ||
            std::any_of(dentro.begin(), dentro.end(), [&](const ZCMapObjeto* suya) { return HayDentro(suya, es); }));
}

/// The same of those that come after the line in its own block.
template<class F>
bool HayDetras(const ZCMapObjeto* linea, F es)
{
    const ZCSublista hermanas = GetSubObjetos(linea->GetObjetoPadre(), moInstruccion);
    return std::any_of(std::find(hermanas.begin(), hermanas.end(), linea) + 1, hermanas.end(),
                       [&](const ZCMapObjeto* otra) { return HayDentro(otra, es); });
}

/// The same of all that come after it.
template<class F>
bool HayDespues(const ZCMapObjeto* linea, F es)
{
    for (; linea->GetTipo() == moInstruccion; linea = linea->GetObjetoPadre())
        if (HayDetras(linea, es))
            return true;
    return false;
}

bool EsCondicion(EMIComandoInstruccion comando) { return comando == ciIf || comando == ciElse || comando == ciElseIf; }

bool RepiteSuBloque(EMIComandoInstruccion comando)
{
    switch (comando) {
    case ciFor:
    case ciRecorrerBuffer:
    case ciRecorrerDirectorio:
    case ciBDRecorrerLista:
    case ciSDZRecorrerCarpetas:
    case ciSDZRecorrerDirectorio: return true;
    default: return false;
    }
}

const ZCMapObjeto* GetProcesoLlamado(const ZCMapObjeto* linea)
{
    ZCIdentificadorRef proceso;
    proceso.SetID(GetParamInstruccion(linea, 1));
    return GetComandoInstruccion(linea) == ciEjecutarProceso ? GetEstibador()->GetObjeto(moProceso, proceso) : nullptr;
}

bool EsLocal(const ZCMapObjeto* llamada) { return GetParamInstruccion(llamada, 2).toInt() == meLocal; }

/// A form in which no field can be written only shows the record.
bool SeEscribeEn(const ZCMapObjeto* formulario, QSet<const ZCMapObjeto*>& vistos)
{
    if (!formulario || vistos.contains(formulario))
        return false;
    vistos.insert(formulario);
    const ZCSublista controles = GetSubObjetos(formulario, moControl);
    return std::any_of(controles.begin(), controles.end(), [&vistos](const ZCMapObjeto* control) {
        const ZCFormula::ETipo contenido = GetContenidoControl(control).GetTipo();
        const ZCSublista pestanas = GetSubObjetos(control, moSubcontrol);
        return ((contenido == ZCFormula::campo || contenido == ZCFormula::ruta) && GuardaLoEscritoControl(control) &&
                GetSoloLecturaControl(control).isEmpty()) ||
               std::any_of(pestanas.begin(), pestanas.end(), [&vistos](const ZCMapObjeto* pestana) {
                   return SeEscribeEn(GetMapObjetoFormularioSubcontrol(pestana), vistos);
               });
    });
}

/// What is known of called processes: the first line that changes what they are given. None while it is being looked
/// for.
using Llamados = QHash<const ZCMapObjeto*, const ZCMapObjeto*>;

/// The changes of records, or those of lists.
struct Cambio
{
    EMIOrigenDeDatos de;
    bool sinSalida = false; ///< nobody takes what the process hands over
    Llamados* llamados = nullptr;

    bool LoHace(const ZCMapObjeto* linea) const;
    /// Whether a line may read what has been changed, or hand it on.
    bool LoLee(const ZCMapObjeto* linea) const;
    /// On what the line works, when that comes to its end before anybody takes the change: a line with a record or list
    /// of its own for its block, or the object of the process.
    const ZCMapObjeto* GetPerdedor(const ZCMapObjeto* linea) const;
    /// The first line below an object that changes what belongs to `perdedor`, and nobody takes it.
    const ZCMapObjeto* Busca(const ZCMapObjeto* bajo, const ZCMapObjeto* perdedor) const;
};

const ZCMapObjeto* BuscaSinGuardar(const ZCMapObjeto* proceso, bool sinSalida, Llamados& llamados)
{
    const EMIOrigenDeDatos origen = GetTipoOrigenProceso(proceso);
    if (origen == odNinguno || GetLenguajeProceso(proceso) != 0)
        return nullptr;
    const auto sabido = llamados.constFind(proceso);
    if (sabido != llamados.constEnd())
        return *sabido;
    llamados.insert(proceso, nullptr);
    return *llamados.insert(proceso, Cambio{origen, sinSalida, &llamados}.Busca(proceso, proceso));
}

bool Cambio::LoHace(const ZCMapObjeto* linea) const
{
    switch (GetComandoInstruccion(linea)) {
    case ciModificarCampo:
    case ciModificarCampoOnly:
    case ciAPIZINSetCampoPorNum:
    case ciLimpiarCampoObjeto:
    case ciImportarBinario:
    case ciImportarDibujo:
    case ciImportarTexto:
    case ciEditorDibujo:
    case ciAltaFichaMaestroFormulario: return de == odFicha;
    case ciPedirFormulario: {
        ZCIdentificadorRef ref;
        ref.SetID(GetParamInstruccion(linea, 1));
        QSet<const ZCMapObjeto*> vistos;
        return de == odFicha && SeEscribeEn(GetEstibador()->GetObjeto(moFormulario, ref), vistos);
    }
    case ciEjecutarProceso: { // on the very record, but on a copy of a list
        const ZCMapObjeto* proceso = de == odFicha && EsLocal(linea) ? GetProcesoLlamado(linea) : nullptr;
        Llamados suyos;
        return proceso && GetTipoOrigenProceso(proceso) == odFicha &&
               BuscaSinGuardar(proceso, false, llamados ? *llamados : suyos);
    }
    case ciFiltrarLista:
    case ciOrdenarLista:
    case ciCortarLista:
    case ciInvertirLista:
    case ciQuitarFichaDeLista:
    case ciAddFichaToLista:
    case ciCestaAddListaCurso:
    case ciCestaQuitarListaCurso:
    case ciCestaCruzarListaCurso: return de == odLista;
    default: return false;
    }
}

bool Cambio::LoLee(const ZCMapObjeto* linea) const
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    ZCIdentificadorRef tabla;
    switch (comando) {
    case ciEjecutarProceso: {
        const ZCMapObjeto* proceso = GetProcesoLlamado(linea);
        return !proceso || GetTipoOrigenProceso(proceso) == de;
    }
    // A list takes the number of a record, and nothing of what has been changed in it.
    case ciAddFichaSalida:
    case ciAddListaSalida: return !sinSalida && GetDestinoProcesoInstruccion(linea, tabla) == de;
    case ciPedirFormulario: return !LoHace(linea); // which shows it
    case ciBusqueda:
    case ciLocalizador:
    case ciInterfazActionRun:
    case ciInterfazPVCEjecutarEventoSlot: return true;
    case ciCalculaCamposDependientes: return false;
    default: break;
    }
    if (LoHace(linea))
        return false;
    const QLatin1String nombra(de == odFicha ? "#" : "sysList");
    for (int n = 1; n <= GetNumeroParametrosComandoInstruccion(comando); ++n)
        if (GetParamInstruccion(linea, n).contains(nombra))
            return true;
    return GetGrupoInstrucciones(comando) == giScripts ||
           (AceptaOrigenComandoInstruccion(comando, de) && !AceptaOrigenNingunoInstruccion(comando));
}

const ZCMapObjeto* Cambio::GetPerdedor(const ZCMapObjeto* linea) const
{
    const auto lee = [this](const ZCMapObjeto* otra) { return LoLee(otra); };
    for (;; linea = linea->GetObjetoPadre()) {
        const ZCMapObjeto* bloque = linea->GetObjetoPadre();
        if (HayDetras(linea, lee))
            return nullptr;
        if (bloque->GetTipo() != moInstruccion)
            return bloque;
        const EMIComandoInstruccion comando = GetComandoInstruccion(bloque);
        const ZCMapObjeto* llamado = GetProcesoLlamado(bloque);
        ZCIdentificadorRef salida;
        if (llamado ? llamado->GetDestino(salida) != odNinguno : GetDestinoInstruccion(comando) != diMismoOrigen)
            return bloque;
        if (RepiteSuBloque(comando) && HayDentro(bloque, lee))
            return nullptr;
    }
}

const ZCMapObjeto* Cambio::Busca(const ZCMapObjeto* bajo, const ZCMapObjeto* perdedor) const
{
    for (const ZCMapObjeto* linea : GetSubObjetos(bajo, moInstruccion)) {
        if (GetDesactivadaInstruccion(linea))
            continue;
        if (LoHace(linea) && GetPerdedor(linea) == perdedor)
            return linea;
        if (const ZCMapObjeto* dentro = Busca(linea, perdedor))
            return dentro;
    }
    return nullptr;
}

QString TextoComando(EMIComandoInstruccion comando) { return GetDescripcionComandoInstruccion(comando); }

// Records in memory

/// By its name. The others only work on it.
bool TomaFicha(const ZCMapObjeto* linea, const QString& ficha)
{
    switch (GetComandoInstruccion(linea)) {
    case ciAltaFicha:
    case ciAddFichaToLista: return GetParamInstruccion(linea, 1) == ficha;
    case ciTuboListaInducido:
    case ciInterfazPVCAddFichaMultisel:
    case ciInterfazPVCRemoveFichaMultisel: return GetParamInstruccion(linea, 2) == ficha;
    default: return false;
    }
}

/// All lists of lines that may share records in memory: the handlers of a view do.
QList<const ZCMapObjeto*> GetCompaneros(const ZCMapObjeto* linea)
{
    const ZCMapObjeto* dueno = GetProcesoInstruccion(const_cast<ZCMapObjeto*>(linea));
    QList<const ZCMapObjeto*> companeros{dueno};
    if (dueno->GetTipo() == moEventoSlot)
        dueno->GetObjetoPadre()->GetObjetos(moEventoSlot, companeros);
    return companeros;
}

/// A record that is made and filled in, but neither stored nor used.
void ControlaFichaOlvidada(const ZCMapObjeto* creadora, ZCMapErrorInfo* info)
{
    const QString& ficha = GetParamInstruccion(creadora, 1);
    const auto usa = [&ficha](const ZCMapObjeto* linea) {
        const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
        if ((comando != ciCrearNuevaFichaMemoria && comando != ciProcesarFichaMemoria) ||
            GetParamInstruccion(linea, 1) != ficha)
            return TomaFicha(linea, ficha);
        const ZCSublista dentro = GetSubObjetos(linea, moInstruccion);
        return std::any_of(dentro.begin(), dentro.end(), [](const ZCMapObjeto* una) {
            return HayDentro(una, [](const ZCMapObjeto* otra) { return Cambio{odFicha}.LoLee(otra); });
        });
    };
    if (ficha.isEmpty())
        return;
    for (const ZCMapObjeto* dueno : GetCompaneros(creadora))
        for (const ZCMapObjeto* linea : GetSubObjetos(dueno, moInstruccion))
            if (HayDentro(linea, usa))
                return;
    info->AddErrorPropiedad(
        Instruccion_Comando,
        TextoError(
            QT_TRANSLATE_NOOP("ZCMapObjeto", "Esta ficha no se guarda. Añada detrás «%1» con el mismo nombre, %2"))
            .arg(TextoComando(ciAltaFicha), ficha));
}

/// "Alta de ficha" stores the record and then runs its block: what is changed there, or later, has to be stored again.
void ControlaCambioTardio(const ZCMapObjeto* bloque, ZCMapErrorInfo* info)
{
    const QString& ficha = GetParamInstruccion(bloque, 1);
    const auto busca = [&](const QList<EMIComandoInstruccion>& comandos) {
        return BuscaInstruccionesPrevias(comandos, bloque, 1, ficha, nullptr);
    };
    const ZCMapObjeto* creadora = busca({ciCrearNuevaFichaMemoria, ciCrearCopiaFichaMemoria});
    const ZCMapObjeto* alta = GetComandoInstruccion(bloque) == ciAltaFicha
                                  ? bloque
                                  : busca({ciCrearNuevaFichaMemoria, ciCrearCopiaFichaMemoria, ciAltaFicha});
    if (!creadora || GetComandoInstruccion(alta) != ciAltaFicha ||
        HayDespues(bloque, [&ficha](const ZCMapObjeto* otra) {
            return TomaFicha(otra, ficha) ||
                   (GetComandoInstruccion(otra) == ciProcesarFichaMemoria && GetParamInstruccion(otra, 1) == ficha);
        }))
        return;
    // The record is another one each time, unless a loop stores it again.
    for (const ZCMapObjeto* fuera = bloque->GetObjetoPadre(); fuera != creadora->GetObjetoPadre();
         fuera = fuera->GetObjetoPadre())
        if (fuera->GetTipo() != moInstruccion || !EsCondicion(GetComandoInstruccion(fuera)))
            return;
    AddError(info, Instruccion_Comando,
             QT_TRANSLATE_NOOP("ZCMapObjeto", "Este cambio se pierde: «Alta de ficha» ya ha guardado la ficha. Haga el "
                                              "cambio antes, en el bloque de «Crear nueva ficha en memoria»"));
}

// Records and lists of a block

/// Whether the line works on the list that the process is given: mostly the one on the screen.
bool EnLaListaDelProceso(const ZCMapObjeto* linea)
{
    const ZCMapObjeto* fuera = linea->GetObjetoPadre();
    while (fuera->GetTipo() == moInstruccion && GetDestinoInstruccion(GetComandoInstruccion(fuera)) == diMismoOrigen)
        fuera = fuera->GetObjetoPadre();
    return fuera->GetTipo() == moProceso;
}

/// A block that deletes its record afterwards, with all that is changed in it. Only a rule may want to read that.
void ControlaBloqueQueElimina(const ZCMapObjeto* bloque, ZCMapErrorInfo* info)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(bloque);
    EMIComandoInstruccion gemelo = ciLibre;
    switch (comando) {
    case ciEliminarFichaSeleccionada:
    case ciEliminarFichaSeleccionadaSinDesactualizar: gemelo = ciModificarFichaSeleccionada; break;
    case ciRecorrerListaEliminandoFichas:
    case ciRecorrerListaEliminandoFichasSinDesactualizar: gemelo = ciRecorrerListaLecturaEscritura; break;
    default: return;
    }
    const ZCMapObjeto* cambio = Cambio{odFicha}.Busca(bloque, bloque);
    const ZCMapObjeto* tabla = cambio ? GetTablaOrigenInstruccion(const_cast<ZCMapObjeto*>(cambio)) : nullptr;
    if (!tabla || GetTriggerTabla(tabla, trgBajaAnterior) || GetTriggerTabla(tabla, trgBajaInterno) ||
        GetTriggerTabla(tabla, trgBajaPosterior))
        return;
    info->AddErrorPropiedad(
        Instruccion_Comando,
        TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "«%1» elimina la ficha después de «%2», y el cambio se va con "
                                                    "ella. Para guardarla cambiada, ponga en su lugar «%3»"))
            .arg(TextoComando(comando), TextoComando(GetComandoInstruccion(cambio)), TextoComando(gemelo)));
}

/// A block that only reads its record, or has stored it before. All others store it afterwards, keep it where it is, or
/// delete it.
void ControlaBloqueQueLee(const ZCMapObjeto* bloque, ZCMapErrorInfo* info)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(bloque);
    EMIComandoInstruccion gemelo = ciLibre;
    switch (comando) {
    case ciLeerFichaSeleccionada: gemelo = ciModificarFichaSeleccionada; break;
    case ciLeerFichaMaestro: gemelo = ciModificarFichaMaestro; break;
    case ciRecorrerListaSoloLectura: gemelo = ciRecorrerListaLecturaEscritura; break;
    case ciLocalizador:
    case ciTuboFicha:
    case ciAltaFichaMaestroFormulario: break;
    default: return;
    }
    const ZCMapObjeto* cambio = Cambio{odFicha}.Busca(bloque, bloque);
    if (!cambio)
        return;
    const QString quien = TextoComando(comando), que = TextoComando(GetComandoInstruccion(cambio));
    QString error;
    if (gemelo == ciLibre)
        error =
            TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "«%1» no guarda lo que cambia «%2». Cámbielo dentro de «%3», "
                                                        "y eso dentro de «%4» con el código de la ficha"))
                .arg(quien, que, TextoComando(ciRecorrerListaLecturaEscritura), TextoComando(ciCargarLista));
    else if (comando == ciRecorrerListaSoloLectura && EnLaListaDelProceso(bloque))
        error = TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "«%1» no guarda lo que cambia «%2». Ponga en su lugar «%3» "
                                                            "para cambiar la ficha elegida, o «%4» para cambiar todas "
                                                            "las de la lista"))
                    .arg(quien, que, TextoComando(ciModificarFichaSeleccionada), TextoComando(gemelo));
    else
        error =
            TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "«%1» no guarda lo que cambia «%2». Ponga en su lugar «%3»"))
                .arg(quien, que, TextoComando(gemelo));
    info->AddErrorPropiedad(Instruccion_Comando, error);
}

/// A called process works on a copy of a list, and anywhere but here on a copy of the record, too.
void ControlaLlamada(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* proceso = GetProcesoLlamado(linea);
    const EMIOrigenDeDatos origen = proceso ? GetTipoOrigenProceso(proceso) : odNinguno;
    if (origen == odNinguno || (origen == odFicha && EsLocal(linea)) || !GetCambioSinGuardar(proceso, false))
        return;
    const QString id = proceso->GetIdentificador().GetTexto();
    if (origen == odLista)
        info->AddErrorPropiedad(
            Instruccion_Parametro1,
            TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto",
                                         "%1 cambia una copia de la lista, y la de aquí se queda como "
                                         "estaba. Póngale «Tabla destino», «Lista» en «Destino» y al final una "
                                         "línea «%2»: la lista cambiada estará en el bloque de «%3»"))
                .arg(id, TextoComando(ciAddListaSalida), TextoComando(ciEjecutarProceso)));
    else if (!CorreEnServidor(linea, true)) // which has one record for all of them
        info->AddErrorPropiedad(Instruccion_Parametro2,
                                TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Así %1 cambia una copia de la ficha, que "
                                                                            "nadie guarda. Elija «%2»"))
                                    .arg(id, _apszMOInstruccionModosEjecucion.Texto(meLocal)));
}

} // namespace

void ControlaCambioPerdido(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    if (comando == ciCrearNuevaFichaMemoria || comando == ciCrearCopiaFichaMemoria)
        ControlaFichaOlvidada(linea, info);
    ControlaBloqueQueLee(linea, info);
    ControlaBloqueQueElimina(linea, info);
    ControlaLlamada(linea, info);
    for (const Cambio& cambio : {Cambio{odFicha}, Cambio{odLista}}) {
        const ZCMapObjeto* perdedor = cambio.LoHace(linea) ? cambio.GetPerdedor(linea) : nullptr;
        if (!perdedor || perdedor->GetTipo() != moInstruccion)
            continue;
        switch (GetComandoInstruccion(perdedor)) {
        case ciAltaFicha:
        case ciProcesarFichaMemoria: ControlaCambioTardio(perdedor, info); break;
        case ciBusqueda:
        case ciCargarLista:
        case ciCargarListaIndiceComplejo:
        case ciCargarHistorico:
        case ciCargarMaestros:
            AddError(info, Instruccion_Comando,
                     QT_TRANSLATE_NOOP("ZCMapObjeto", "Esto no hace nada: detrás nadie usa la lista"));
            break;
        default: break;
        }
    }
}

const ZCMapObjeto* GetCambioSinGuardar(const ZCMapObjeto* proceso, bool sinSalida)
{
    Llamados llamados;
    return BuscaSinGuardar(proceso, sinSalida, llamados);
}

// Who starts a process on a copy

/// An action can do without it, but a button or another process needs it as it is.
static bool LoEjecutanOtros(const ZCMapObjeto* proceso)
{
    QList<ZCIdentificadorTotalConUsos> usuarios;
    GetEstibador()->GetObjetosQueLoUsan(proceso, usuarios);
    return std::any_of(usuarios.begin(), usuarios.end(),
                       [](const ZCIdentificadorTotalConUsos& usuario) { return usuario.GetTipo() != moAction; });
}

void ControlaTrabajoEnCopia(const ZCMapObjeto* proceso, bool conLista, int propiedad, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* cambio = GetCambioSinGuardar(proceso, true);
    if (!cambio)
        return;
    const QString id = proceso->GetIdentificador().GetTexto();
    if (GetTipoOrigenProceso(proceso) == odLista) {
        info->AddErrorPropiedad(
            propiedad,
            TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto",
                                         "%1 cambia una copia de la lista, y la que se ve se queda como "
                                         "estaba. Póngale «Tabla destino», «Lista» en «Destino» y al final una línea "
                                         "«%2». Y aquí, como objeto siguiente, una lista, que se abrirá"))
                .arg(id, TextoComando(ciAddListaSalida)));
        return;
    }
    QString remedio;
    if (!conLista)
        remedio = TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Meta sus líneas en «%1», y eso en «%2» con el código de "
                                                              "la ficha"))
                      .arg(TextoComando(ciRecorrerListaLecturaEscritura), TextoComando(ciCargarLista));
    else if (LoEjecutanOtros(proceso))
        remedio =
            TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Para las listas, ponga aquí otro proceso, con «Lista» en "
                                                        "su «Origen», que ejecute este con «%1» dentro de «%2»"))
                .arg(TextoComando(ciEjecutarProceso), TextoComando(ciModificarFichaSeleccionada));
    else
        remedio =
            TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Para las listas, ponga «Lista» en su «Origen» y meta sus "
                                                        "líneas en «%1». Para un formulario, haga en él un botón "
                                                        "con el comando «Ejecutar proceso»"))
                .arg(TextoComando(ciModificarFichaSeleccionada));
    info->AddErrorPropiedad(
        propiedad, TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 cambia una copia de la ficha, que nadie guarda. %2"))
                       .arg(id, remedio));
}
