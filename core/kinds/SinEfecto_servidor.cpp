#include "core/formula/Funciones.h"
#include "core/formula/ResultadoFormula.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Funcion.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/SinEfecto.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/kinds/Trigger.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapErrorInfo.h"
#include "core/store/ZCMapEstibador.h"

#include <QSet>

#include <algorithm>
#include <cstring>

// What runs on a server, and what that does not have.

using Vistos = QSet<const ZCMapObjeto*>;

/// Some commands for processes say where.
static bool LoEjecutaEnServidor(const ZCMapObjeto* linea)
{
    const EMIComandoInstruccion comando = linea->GetTipo() == moInstruccion ? GetComandoInstruccion(linea) : ciLibre;
    return (comando == ciEjecutarProceso || comando == ciDispararObjeto) && !GetDesactivadaInstruccion(linea) &&
           GetParamInstruccion(linea, 2).toInt() >= meServidor;
}

/// Here the process that it is in runs.
static bool LoEjecutaAqui(const ZCMapObjeto* linea)
{
    return linea->GetTipo() == moInstruccion && GetComandoInstruccion(linea) == ciEjecutarProceso &&
           !GetDesactivadaInstruccion(linea);
}

static bool CorreEnServidor(const ZCMapObjeto* objeto, bool nadie, Vistos& vistos)
{
    const ZCMapObjeto* principal = objeto->GetObjetoPrincipal();
    if (principal->GetTipo() == moTabla)
        for (const ZCMapObjeto* suyo = objeto; suyo; suyo = suyo->GetObjetoPadre()) {
            const EMITipoMapObjeto kind = suyo->GetTipo();
            if (kind == moTrigger || kind == moActualizacion || kind == moIndice)
                return GetResidenciaTabla(principal) != rtMemoria;
        }
    if (principal->GetTipo() == moFuncion)
        return principal->TieneEstilo(eoEjecutableEnRemoto);
    if (principal->GetTipo() != moProceso || vistos.contains(principal))
        return false;
    vistos.insert(principal);
    QList<ZCIdentificadorTotalConUsos> usuarios;
    GetEstibador()->GetObjetosQueLoUsan(principal, usuarios);
    for (const ZCIdentificadorTotalConUsos& usuario : qAsConst(usuarios))
        for (const ZCInspectorUsoItem& uso : usuario.usos)
            if (uso.objeto && (LoEjecutaEnServidor(uso.objeto) ||
                               (LoEjecutaAqui(uso.objeto) && CorreEnServidor(uso.objeto, nadie, vistos))))
                return true;
    return nadie && usuarios.isEmpty();
}

bool CorreEnServidor(const ZCMapObjeto* objeto, bool nadie)
{
    Vistos vistos;
    return CorreEnServidor(objeto, nadie, vistos);
}

/// Looks for the answer in the whole solution unless this check has it.
template<class Pregunta>
static bool PreguntaUnaVez(const ZCMapObjeto* sobre, ZCMapErrorInfo* info, Pregunta pregunta)
{
    const auto sabido = info->GetPreguntado().constFind(sobre);
    if (sabido != info->GetPreguntado().constEnd())
        return *sabido;
    return *info->GetPreguntado().insert(sobre, pregunta());
}

static bool CorreEnServidor(const ZCMapObjeto* objeto, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* principal = objeto->GetObjetoPrincipal();
    const auto pregunta = [objeto] { return CorreEnServidor(objeto, false); };
    return principal->GetTipo() == moProceso ? PreguntaUnaVez(principal, info, pregunta) : pregunta();
}

bool FaltaEnServidor(EMIComandoInstruccion comando)
{
    return EsSoloDeClientes(comando) && !EsAdornoInstruccion(comando);
}

/// The table in memory whose records the line loads or makes; null for another line.
static const ZCMapObjeto* GetTablaEnMemoria(const ZCMapObjeto* linea)
{
    const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
    if (comando != ciCargarLista && comando != ciCargarHistorico && comando != ciCrearNuevaFichaMemoria)
        return nullptr;
    ZCIdentificadorRef ref;
    GetTablaDestinoInstruccion(const_cast<ZCMapObjeto*>(linea), ref); // which is only asked
    const ZCMapObjeto* tabla = GetEstibador()->GetObjeto(moTabla, ref);
    return tabla && GetResidenciaTabla(tabla) == rtMemoria ? tabla : nullptr;
}

/// Who calls a process that says no goes on; one that undoes the transaction takes the change with it.
static bool PuedeRechazar(const ZCMapObjeto* bajo, bool llamado = false)
{
    const ZCSublista lineas = GetSubObjetos(bajo, moInstruccion);
    return std::any_of(lineas.begin(), lineas.end(), [llamado](const ZCMapObjeto* linea) {
        const EMIComandoInstruccion comando = GetComandoInstruccion(linea);
        if (GetDesactivadaInstruccion(linea))
            return false;
        ZCIdentificadorRef ref;
        if (comando == ciEjecutarProceso && !llamado)
            ref.SetID(GetParamInstruccion(linea, 1));
        const ZCMapObjeto* proceso = ref.IsEmpty() ? nullptr : GetEstibador()->GetObjeto(moProceso, ref);
        return comando == ciDeshacerTransaccion || (comando == ciSetRetornoProcesoNo && !llamado) ||
               (proceso && PuedeRechazar(proceso, true)) || PuedeRechazar(linea, llamado);
    });
}

/// People read what a trigger says when it refuses something.
static void ControlaMensajeSinRechazo(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    const ZCMapObjeto* trigger = linea;
    while (trigger && trigger->GetTipo() == moInstruccion)
        trigger = trigger->GetObjetoPadre();
    if (GetComandoInstruccion(linea) != ciMensaje || GetDesactivadaInstruccion(linea) || !trigger ||
        trigger->GetTipo() != moTrigger || GetResidenciaTabla(linea->GetObjetoPrincipal()) == rtMemoria ||
        PuedeRechazar(trigger))
        return;
    info->AddErrorPropiedad(
        Instruccion_Comando,
        EsTriggerAnterior(trigger)
            ? TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Nadie lo lee, y el cambio se hace igual. Para rechazarlo, "
                                                          "ponga detrás «%1»"))
                  .arg(GetDescripcionComandoInstruccion(ciSetRetornoProcesoNo))
            : TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Nadie lo lee, y aquí ya no se rechaza nada. Hágalo en un "
                                                          "trigger «Anterior»")));
}

void ControlaLineaEnServidor(const ZCMapObjeto* linea, ZCMapErrorInfo* info)
{
    ControlaMensajeSinRechazo(linea, info);
    const ZCMapObjeto* enMemoria = GetDesactivadaInstruccion(linea) ? nullptr : GetTablaEnMemoria(linea);
    if (enMemoria && CorreEnServidor(linea, info))
        info->AddErrorPropiedad(
            Instruccion_Comando,
            TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 está en la memoria de cada usuario, y esto lo hace el "
                                                        "servidor, que no la ve. Ejecute el proceso en modo local"))
                .arg(enMemoria->GetIdentificador().GetTexto()));
    if (FaltaEnServidor(GetComandoInstruccion(linea)) && !GetDesactivadaInstruccion(linea) &&
        CorreEnServidor(linea, info))
        AddError(info, Instruccion_Comando,
                 QT_TRANSLATE_NOOP("ZCMapObjeto", "Esto lo hace el servidor, que no tiene este comando: se lo salta, y "
                                                  "sigue como si lo hubiera hecho. Ejecute el proceso en modo local"));
}

/// A server keeps the values that it has given itself to variables in memory, and gets none of the clients'.
static bool SePoneEnServidor(const ZCMapObjeto* variable)
{
    QList<ZCIdentificadorTotalConUsos> usuarios;
    GetEstibador()->GetObjetosQueLoUsan(variable, usuarios);
    for (const ZCIdentificadorTotalConUsos& usuario : qAsConst(usuarios))
        for (const ZCInspectorUsoItem& uso : usuario.usos)
            if (uso.objeto && uso.objeto->GetTipo() == moInstruccion &&
                GetComandoInstruccion(uso.objeto) == ciModificarVariableGlobal && CorreEnServidor(uso.objeto, true))
                return true;
    return false;
}

/// A function takes a value for each of its parameters; what is left over is dropped.
static QString GetValoresDeMas(const FormulaCompilada& f)
{
    for (const FormulaCompilada::Paso& paso : f.pasos) {
        const ZCMapObjeto* funcion = paso.codigo == FormulaCompilada::funcionProceso
                                         ? GetEstibador()->GetObjeto(moFuncion, f.referencias.at(paso.i).ref)
                                         : nullptr;
        const int toma = funcion ? NumeroParametrosFuncion(funcion) : paso.n;
        if (paso.n > toma)
            return TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 no toma todos los valores que aquí recibe. Elija en "
                                                               "las propiedades de la función, desde «Parámetro %2», "
                                                               "las variables para los que faltan"))
                .arg(funcion->GetIdentificador().GetTexto(), QString::number(toma + 1));
    }
    return {};
}

/// Of what a formula gives to the field or variable, the day alone remains.
static bool GuardaSoloElDia(const ZCMapObjeto* objeto)
{
    if (objeto->GetTipo() == moInstruccion) {
        const EMIComandoInstruccion comando = GetComandoInstruccion(objeto);
        objeto = comando == ciModificarCampo || comando == ciModificarCampoOnly || comando == ciSetVariableLocal
                     ? GetObjetoPropiedadInstruccion(Instruccion_Parametro1, objeto)
                     : nullptr;
    }
    if (objeto && objeto->GetTipo() == moVariable)
        return GetTipoVariable(objeto) == tvFecha;
    return objeto && objeto->GetTipo() == moCampo &&
           (GetTipoCampo(objeto) == tcFecha || GetTipoCampo(objeto) == tcFormulaFecha);
}

/// What stands right of a plus as it is: nobody has made seconds of it.
static bool SeSumaTalCual(const FormulaCompilada& f, const OperacionFormula& o)
{
    const FormulaCompilada::Paso& sumando = f.pasos.at(o.paso - 1);
    const ZCDecimal* numero =
        sumando.codigo == FormulaCompilada::literal ? f.literales.at(sumando.i).GetNumero() : nullptr;
    return (numero && *numero <= ZCDecimal(1000)) ||
           (sumando.codigo == FormulaCompilada::campo && o.derecha.clase == ResultadoFormula::numero) ||
           sumando.codigo == FormulaCompilada::palabra || sumando.codigo == FormulaCompilada::variableGlobal;
}

/// Whole hours, or so many times a minute or an hour. Other numbers may be terms of days.
static bool SonSegundos(const FormulaCompilada& f, int paso)
{
    const auto son = [&f](int de, bool minuto) {
        const ZCDecimal* numero = de >= 0 && f.pasos.at(de).codigo == FormulaCompilada::literal
                                      ? f.literales.at(f.pasos.at(de).i).GetNumero()
                                      : nullptr;
        return numero &&
               ((minuto && *numero == ZCDecimal(60)) || (*numero >= ZCDecimal(3600) && (*numero % 3600).IsZero()));
    };
    return son(paso, false) ||
           (f.pasos.at(paso).codigo == FormulaCompilada::producto && (son(paso - 1, true) || son(paso - 2, true)));
}

static bool LlamaAFuncion(const FormulaCompilada::Paso& paso, const char* nombre)
{
    return paso.codigo == FormulaCompilada::funcion && !std::strcmp(Funcion(paso.i).nombre, nombre);
}

/// Up to the first moment of a later day, or whether a moment has an hour at all.
static bool QuiereLas0(const FormulaCompilada& f, const OperacionFormula& o)
{
    const FormulaCompilada::Paso& derecha = f.pasos.at(o.paso - 1);
    return (o.codigo == FormulaCompilada::menorIgual && derecha.codigo == FormulaCompilada::suma) ||
           LlamaAFuncion(derecha, "toDate");
}

/// Next to a moment a date is the first moment of its day, and an hour is that of today.
static QString GetConHora(const FormulaCompilada& f, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto)
{
    using R = ResultadoFormula;
    if (std::none_of(f.pasos.begin(), f.pasos.end(), [](const FormulaCompilada::Paso& paso) {
            return paso.codigo == FormulaCompilada::suma || paso.codigo == FormulaCompilada::resta ||
                   (paso.codigo >= FormulaCompilada::igual && paso.codigo <= FormulaCompilada::menorIgual);
        }))
        return {};
    const auto variable = [objeto](const FormulaCompilada::Palabra& palabra) -> R {
        const ZCMapObjeto* suya = objeto->GetObjetoPrincipal()->GetObjeto(moVariable, palabra.id);
        switch (suya ? GetTipoVariable(suya) : tvAlfabetico) {
        case tvFecha: return {R::desconocido, 0, R::fecha};
        case tvHora: return {R::desconocido, 0, R::hora};
        case tvTiempo: return {R::desconocido, 0, R::momento};
        default: return {};
        }
    };
    QVector<OperacionFormula> operaciones;
    GetResultado(f, {CamposDeTabla(tabla), variable, {}}, &operaciones);
    const bool deAhora = std::any_of(f.pasos.begin(), f.pasos.end(),
                                     [](const FormulaCompilada::Paso& paso) { return LlamaAFuncion(paso, "now"); });
    for (const OperacionFormula& o : qAsConst(operaciones)) {
        if (o.codigo == FormulaCompilada::suma && o.izquierda.tiempo == R::momento &&
            o.derecha.tiempo == R::sinTiempo && GuardaSoloElDia(objeto) && SeSumaTalCual(f, o))
            return TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "A una fecha con hora se le suman segundos, y aquí solo "
                                                               "queda el día. Para sumar días ponga la fecha en "
                                                               "toDate()"));
        if (o.codigo == FormulaCompilada::resta && o.izquierda.tiempo == R::momento && SonSegundos(f, o.paso - 1))
            return TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "A una fecha con hora se le suman segundos, pero se le "
                                                               "restan días. Para ir hacia atrás use addTime() con "
                                                               "horas o minutos negativos"));
        if (o.segundosComoDias)
            return TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Una fecha con hora menos una fecha da segundos, y aquí "
                                                               "se compara con días. Ponga la primera en toDate(), o "
                                                               "cuente los minutos con minutesBetween()"));
        if (o.izquierda.tiempo != R::momento || o.codigo < FormulaCompilada::igual)
            continue;
        const bool excluyeSuDia = o.codigo == FormulaCompilada::igual || o.codigo == FormulaCompilada::distinto ||
                                  o.codigo == FormulaCompilada::menorIgual;
        if (o.derecha.tiempo == R::fecha && excluyeSuDia && !QuiereLas0(f, o))
            return TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "Una fecha con hora se compara aquí con las 0:00 de un "
                                                               "día, y el resto de ese día queda fuera. Ponga la "
                                                               "primera en toDate()"));
        if (o.derecha.tiempo == R::hora && !deAhora)
            return TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto",
                                                "Una fecha con hora se compara aquí con esa hora de hoy, "
                                                "y mañana dará otra cosa. Ponga la primera en toTime()"));
    }
    return {};
}

QString GetSinEfectoFormula(const ZCFormula& formula, const ZCMapObjeto* tabla, const ZCMapObjeto* objeto,
                            ZCMapErrorInfo* info)
{
    const FormulaCompilada& f = formula.GetCompilada();
    const QString conHora = GetConHora(f, tabla, objeto);
    if (!conHora.isEmpty())
        return conHora;
    for (const ZCIdentificadorRef& ref : f.variablesGlobales) {
        const ZCMapObjeto* variable = GetEstibador()->GetObjeto(moVariable, ref);
        if (variable && GetPersistenciaVariable(variable) == perMemoria && CorreEnServidor(objeto, info) &&
            !PreguntaUnaVez(variable, info, [variable] { return SePoneEnServidor(variable); }))
            return TextoError(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 está en la memoria de cada usuario, y esto lo hace "
                                                               "el servidor, que no la ve. Guarde su valor en un "
                                                               "campo, y use ese campo"))
                .arg(variable->GetIdentificador().GetTexto());
    }
    const QString deMas = GetValoresDeMas(f);
    return deMas.isEmpty() ? GetNombrePorCodigo(formula, tabla, objeto) : deMas;
}
