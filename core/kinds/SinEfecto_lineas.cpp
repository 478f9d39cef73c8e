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

/// Whether such a line comes after this one.
template<class Es>
bool HayDespues(const ZCMapObjeto* linea, const Es& es)
{
    for (; linea->GetTipo() == moInstruccion; linea = linea->GetObjetoPadre())
        if (BuscaLinea(linea->GetObjetoPadre(), es, linea))
            return true;
    return false;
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

/// Whether "Pedir formulario" lets people change the record.
bool DejaEscribir(const ZCMapObjeto* linea)
{
    QSet<const ZCMapObjeto*> vistos;
    return SeEscribeEn(GetObjetoPropiedadInstruccion(Instruccion_Parametro1, linea), vistos);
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
    bool confirma = false; ///< a form is there to ask whether the record is to go

    bool LoHace(const ZCMapObjeto* linea) const;
    /// Whether a line may read what has been changed, or hand it on.
    bool LoLee(const ZCMapObjeto* linea) const;
    /// On what the line works, when that comes to its end before anybody takes the change: a line with a record or list
    /// of its own for its block, or the object of the process.
    const ZCMapObjeto* GetPerdedor(const ZCMapObjeto* linea) const;
    /// The first line below an object that changes what belongs to `perdedor`, and nobody takes it.
    const ZCMapObjeto* Busca(const ZCMapObjeto* bajo, const ZCMapObjeto* perdedor) const;
};

const ZCMapObjeto* BuscaSinGuardar(const ZCMapObjeto* proceso, bool sinSalida, Llamados& llamados,
                                   bool confirma = false)
{
    const EMIOrigenDeDatos origen = GetTipoOrigenProceso(proceso);
    if (origen == odNinguno || GetLenguajeProceso(proceso) != 0)
        return nullptr;
    const auto sabido = llamados.constFind(proceso);
    if (sabido != llamados.constEnd())
        return *sabido;
    llamados.insert(proceso, nullptr);
    return *llamados.insert(proceso, Cambio{origen, sinSalida, &llamados, confirma}.Busca(proceso, proceso));
}

bool Cambio::LoHace(const ZCMapObjeto* linea) const
{
    switch (GetComandoInstruccion(linea)) {
    case ciPedirFormulario: return de == odFicha && !confirma && DejaEscribir(linea);
    case ciEjecutarProceso: { // on the very record, but on a copy of a list
        const ZCMapObjeto* proceso = de == odFicha && EsLocal(linea) ? GetProcesoLlamado(linea) : nullptr;
        Llamados suyos;
        return proceso && GetTipoOrigenProceso(proceso) == odFicha &&
               BuscaSinGuardar(proceso, false, llamados ? *llamados : suyos, confirma);
    }
    default: return CambiaLoDeSuLugar(GetComandoInstruccion(linea), de);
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
    case ciPedirFormulario: return !DejaEscribir(linea); // which shows it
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
        if (GetParamInstruccion(linea, n).contains(nombra) || ZCFormula::EsJavaScript(GetParamInstruccion(linea, n)))
            return true;
    return GetGrupoInstrucciones(comando) == giScripts ||
           (AceptaOrigenComandoInstruccion(comando, de) && !AceptaOrigenNingunoInstruccion(comando));
}

const ZCMapObjeto* Cambio::GetPerdedor(const ZCMapObjeto* linea) const
{
    const auto lee = [this](const ZCMapObjeto* otra) { return LoLee(otra); };
    for (;; linea = linea->GetObjetoPadre()) {
        const ZCMapObjeto* bloque = linea->GetObjetoPadre();
        if (BuscaLinea(bloque, lee, linea))
            return nullptr;
        if (bloque->GetTipo() != moInstruccion)
            return bloque;
        const EMIComandoInstruccion comando = GetComandoInstruccion(bloque);
        const ZCMapObjeto* llamado = GetProcesoLlamado(bloque);
        ZCIdentificadorRef salida;
        if (llamado ? llamado->GetDestino(salida) != odNinguno : GetDestinoInstruccion(comando) != diMismoOrigen)
            return bloque;
        if (RepiteSuBloqueInstruccion(comando) && (lee(bloque) || BuscaLinea(bloque, lee)))
            return nullptr;
    }
}

const ZCMapObjeto* Cambio::Busca(const ZCMapObjeto* bajo, const ZCMapObjeto* perdedor) const
{
    return BuscaLinea(bajo, [&](const ZCMapObjeto* linea) { return LoHace(linea) && GetPerdedor(linea) == perdedor; });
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
    const ZCMapObjeto* dueno = GetProcesoInstruccion(linea);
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
        return BuscaLinea(linea, [](const ZCMapObjeto* otra) { return Cambio{odFicha}.LoLee(otra); }) != nullptr;
    };
    if (ficha.isEmpty())
        return;
    for (const ZCMapObjeto* dueno : GetCompaneros(creadora))
        if (BuscaLinea(dueno, usa))
            return;
    info->AddErrorPropiedad(Instruccion_Comando,
                            ZCMapObjeto::tr("Esta ficha no se guarda. Añada detrás «%1» con el mismo nombre, %2")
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
        if (fuera->GetTipo() != moInstruccion || !EsCondicionInstruccion(GetComandoInstruccion(fuera)))
            return;
    info->AddErrorPropiedad(Instruccion_Comando,
                            ZCMapObjeto::tr("Este cambio se pierde: «Alta de ficha» ya ha guardado la ficha. Haga el "
                                            "cambio antes, en el bloque de «Crear nueva ficha en memoria»"));
}

// Records and lists of a block

/// Blocks that do not store their record, and what to use instead. Those that delete it do so afterwards.
struct BloqueSinGuardar
{
    EMIComandoInstruccion comando, gemelo;
    bool elimina;
};
constexpr BloqueSinGuardar bloquesSinGuardar[] = {
    {ciLeerFichaSeleccionada, ciModificarFichaSeleccionada, false},
    {ciLeerFichaMaestro, ciModificarFichaMaestro, false},
    {ciRecorrerListaSoloLectura, ciRecorrerListaLecturaEscritura, false},
    {ciLocalizador, ciLibre, false},
    {ciTuboFicha, ciLibre, false},
    {ciAltaFichaMaestroFormulario, ciLibre, false},
    {ciEliminarFichaSeleccionada, ciModificarFichaSeleccionada, true},
    {ciEliminarFichaSeleccionadaSinDesactualizar, ciModificarFichaSeleccionada, true},
    {ciRecorrerListaEliminandoFichas, ciRecorrerListaLecturaEscritura, true},
    {ciRecorrerListaEliminandoFichasSinDesactualizar, ciRecorrerListaLecturaEscritura, true},
};

void ControlaBloqueSinGuardar(const ZCMapObjeto* bloque, ZCMapErrorInfo* info)
{
    const auto fila = std::find_if(std::begin(bloquesSinGuardar), std::end(bloquesSinGuardar),
                                   [bloque](const auto& una) { return una.comando == GetComandoInstruccion(bloque); });
    if (fila == std::end(bloquesSinGuardar))
        return;
    const ZCMapObjeto* cambio = Cambio{odFicha, false, nullptr, fila->elimina}.Busca(bloque, bloque);
    const ZCMapObjeto* tabla = cambio ? GetTablaOrigenInstruccion(cambio) : nullptr;
    // What goes with a record its rules may want to read.
    if (!cambio ||
        (fila->elimina && (!tabla || GetTriggerTabla(tabla, trgBajaAnterior) ||
                           GetTriggerTabla(tabla, trgBajaInterno) || GetTriggerTabla(tabla, trgBajaPosterior))))
        return;
    const QString quien = TextoComando(fila->comando), que = TextoComando(GetComandoInstruccion(cambio));
    const QString gemelo = TextoComando(fila->gemelo);
    QString error;
    if (fila->elimina)
        error = ZCMapObjeto::tr("«%1» elimina la ficha después de «%2», y el cambio se va con ella. Para guardarla "
                                "cambiada, ponga en su lugar «%3»")
                    .arg(quien, que, gemelo);
    else if (fila->gemelo == ciLibre)
        error = ZCMapObjeto::tr("«%1» no guarda lo que cambia «%2». Cámbielo dentro de «%3», y eso dentro de «%4» con "
                                "el código de la ficha")
                    .arg(quien, que, TextoComando(ciRecorrerListaLecturaEscritura), TextoComando(ciCargarLista));
    else if (fila->comando == ciRecorrerListaSoloLectura && GetDadorInstruccion(bloque)->GetTipo() == moProceso)
        error = ZCMapObjeto::tr("«%1» no guarda lo que cambia «%2». Ponga en su lugar «%3» para cambiar la ficha "
                                "elegida, o «%4» para cambiar todas las de la lista")
                    .arg(quien, que, TextoComando(ciModificarFichaSeleccionada), gemelo);
    else
        error = ZCMapObjeto::tr("«%1» no guarda lo que cambia «%2». Ponga en su lugar «%3»").arg(quien, que, gemelo);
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
            ZCMapObjeto::tr(
                "%1 cambia una copia de la lista, y la de aquí se queda como estaba. Póngale «Tabla destino», «Lista» "
                "en «Destino» y al final una línea «%2»: la lista cambiada estará en el bloque de «%3»")
                .arg(id, TextoComando(ciAddListaSalida), TextoComando(ciEjecutarProceso)));
    else if (!CorreEnServidor(linea, true)) // which has one record for all of them
        info->AddErrorPropiedad(Instruccion_Parametro2,
                                ZCMapObjeto::tr("Así %1 cambia una copia de la ficha, que nadie guarda. Elija «%2»")
                                    .arg(id, _apszMOInstruccionModosEjecucion.Texto(meLocal)));
}

// Processes that end, or undo, in the midst of a block

/// The end comes before the record is stored. Only where nothing lies between them: who ends behind a condition wants
/// nothing stored.
void ControlaFinAntesDeGuardar(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* bloque = linea->GetObjetoPadre();
    const auto detras = GetSubObjetos(bloque, moInstruccion).mid(bloque->LocalizaObjeto(linea) + 1);
    if (!CambiaLoDeSuLugar(GetComandoInstruccion(linea), odFicha) ||
        std::none_of(detras.begin(), detras.end(), [](const ZCMapObjeto* otra) {
            return GetComandoInstruccion(otra) == ciFinalizarProceso && !GetDesactivadaInstruccion(otra);
        }))
        return;
    while (bloque->GetTipo() == moInstruccion && GetDestinoInstruccion(GetComandoInstruccion(bloque)) == diMismoOrigen)
        bloque = bloque->GetObjetoPadre();
    const EMIComandoInstruccion guarda = bloque->GetTipo() == moInstruccion ? GetComandoInstruccion(bloque) : ciLibre;
    if (guarda == ciRecorrerListaLecturaEscritura || guarda == ciModificarFichaSeleccionada ||
        guarda == ciModificarFichaMaestro)
        info->AddErrorPropiedad(Instruccion_Comando,
                                ZCMapObjeto::tr("Este cambio se pierde: «%1» acaba antes de que «%2» guarde la ficha. "
                                                "Anótelo en una variable, y acabe con un «If» detrás del bloque, o al "
                                                "empezar la ficha siguiente")
                                    .arg(TextoComando(ciFinalizarProceso), TextoComando(guarda)));
}

bool EsRecorrido(EMIComandoInstruccion comando)
{
    switch (comando) {
    case ciRecorrerListaSoloLectura:
    case ciRecorrerListaLecturaEscritura:
    case ciRecorrerListaEliminandoFichas:
    case ciRecorrerListaEliminandoFichasSinDesactualizar:
    case ciBDRecorrerLista: return true;
    default: return false;
    }
}

/// A walk goes on after it, in another transaction.
void ControlaDeshacerYSeguir(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* recorrido = GetComandoInstruccion(linea) == ciDeshacerTransaccion ? linea : nullptr;
    while (recorrido && !EsRecorrido(GetComandoInstruccion(recorrido)))
        recorrido = recorrido->GetObjetoPadre()->GetTipo() == moInstruccion ? recorrido->GetObjetoPadre() : nullptr;
    if (!recorrido)
        return;
    // It may be noted, too, and asked for with each of the others.
    const auto seAnota = [recorrido](const ZCMapObjeto* otra) {
        const QString& variable = GetParamInstruccion(otra, 1);
        return GetComandoInstruccion(otra) == ciSetVariableLocal &&
               BuscaLinea(recorrido, [&variable](const ZCMapObjeto* condicion) {
                   return EsCondicionInstruccion(GetComandoInstruccion(condicion)) &&
                          GetParamInstruccion(condicion, 1).contains(variable);
               });
    };
    const auto acaba = [](const ZCMapObjeto* otra) {
        return GetComandoInstruccion(otra) == ciFinalizarProceso || GetComandoInstruccion(otra) == ciAplicacionSalir;
    };
    bool seAcaba = BuscaLinea(linea->GetObjetoPadre(), seAnota);
    for (const ZCMapObjeto* hija = linea; !seAcaba && hija != recorrido; hija = hija->GetObjetoPadre())
        seAcaba = BuscaLinea(hija->GetObjetoPadre(), acaba, hija);
    if (!seAcaba)
        info->AddErrorPropiedad(
            Instruccion_Comando,
            ZCMapObjeto::tr("«%1» sigue después con las demás fichas, y lo suyo se guarda. Ponga detrás «%2»")
                .arg(TextoComando(GetComandoInstruccion(recorrido)), TextoComando(ciFinalizarProceso)));
}

} // namespace

void ControlaCambioPerdido(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    if (comando == ciCrearNuevaFichaMemoria || comando == ciCrearCopiaFichaMemoria)
        ControlaFichaOlvidada(linea, info);
    ControlaBloqueSinGuardar(linea, info);
    ControlaLlamada(linea, info);
    ControlaFinAntesDeGuardar(linea, info);
    ControlaDeshacerYSeguir(linea, info);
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
            info->AddErrorPropiedad(Instruccion_Comando,
                                    ZCMapObjeto::tr("Esto no hace nada: detrás nadie usa la lista"));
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
        info->AddErrorPropiedad(propiedad,
                                ZCMapObjeto::tr("%1 cambia una copia de la lista, y la que se ve se queda como estaba. "
                                                "Póngale «Tabla destino», «Lista» en «Destino» y al final una línea "
                                                "«%2». Y aquí, como objeto siguiente, una lista, que se abrirá")
                                    .arg(id, TextoComando(ciAddListaSalida)));
        return;
    }
    QString remedio;
    if (!conLista)
        remedio = ZCMapObjeto::tr("Meta sus líneas en «%1», y eso en «%2» con el código de la ficha")
                      .arg(TextoComando(ciRecorrerListaLecturaEscritura), TextoComando(ciCargarLista));
    else if (LoEjecutanOtros(proceso))
        remedio = ZCMapObjeto::tr("Para las listas, ponga aquí otro proceso, con «Lista» en su «Origen», que ejecute "
                                  "este con «%1» dentro de «%2»")
                      .arg(TextoComando(ciEjecutarProceso), TextoComando(ciModificarFichaSeleccionada));
    else
        remedio = ZCMapObjeto::tr("Para las listas, ponga «Lista» en su «Origen» y meta sus líneas en «%1». Para un "
                                  "formulario, haga en él un botón con el comando «Ejecutar proceso»")
                      .arg(TextoComando(ciModificarFichaSeleccionada));
    info->AddErrorPropiedad(propiedad,
                            ZCMapObjeto::tr("%1 cambia una copia de la ficha, que nadie guarda. %2").arg(id, remedio));
}
