/*
 * Resolves the textual paths that lead to controls, finds the event connections and handlers of an
 * object, creates the variables that handlers receive, and tells whether a process reports
 * progress. The path methods share one walk, SigueSendaControl, in which the kind of the object
 * reached decides how the next element is followed; they differ in the start, in what they do with
 * elements that name nothing, and in whether they explain a failure. The handler lookups first
 * find a connection and then the slot it names in the same object.
 */
#include "core/kinds/EventoConnect.h"
#include "core/kinds/Instruccion.h"
#include "core/kinds/Variable.h"
#include "core/kinds/ZCInstruInfo.h"
#include "core/model/ZCMapCaja.h"
#include "core/store/ZCMapEstibador.h"

#include <QCoreApplication>

#include <algorithm>

namespace {

constexpr QLatin1String BarraDeEstado("STATUS_BAR");

ZCIdentificadorPrimario IdMarcoInicio() { return ZCIdentificadorPrimario("AUTOEXEC"); }

// The context must stay equal to the one in the QT_TRANSLATE_NOOP marks, or the translations are
// not found.
QString TraduceControl(const char* texto) { return QCoreApplication::translate("ZCMapObjeto", texto); }

/// A path that begins with a dot starts at the start frame; its first element only stands for that frame.
bool DesdeMarco(const QString& senda) { return senda.startsWith(QLatin1Char('.')); }

// Gives the elements still to be walked. For a path with a leading dot and the elements X, A and B
// it gives A and B, since the caller supplies the frame in place of X, whatever X says.
QStringList PartesSenda(const QString& senda)
{
    QStringList partes;
    PartirIDCampo(DesdeMarco(senda) ? senda.mid(1) : senda, partes);
    if (DesdeMarco(senda) && !partes.isEmpty())
        partes.removeFirst();
    return partes;
}

// Null when the object is in no box or its box has no start frame.
const ZCMapObjeto* MarcoInicio(const ZCMapObjeto* objeto)
{
    const ZCMapCaja* caja = objeto->GetCaja();
    return caja ? caja->GetObjeto(moMarco, IdMarcoInicio()) : nullptr;
}

// Drops the null entries, so the result no longer lines up with the elements of the path.
void AnadeNombrados(const QList<const ZCMapObjeto*>& porParte, QList<const ZCMapObjeto*>& hallados)
{
    std::copy_if(porParte.begin(), porParte.end(), std::back_inserter(hallados),
                 [](const auto* objeto) { return objeto; });
}

} // namespace

const ZCMapObjeto* ZCMapObjeto::SigueSendaControl(const QStringList& partes, QList<const ZCMapObjeto*>& porParte) const
{
    const ZCMapObjeto* objeto = this;
    for (const QString& parte : partes) {
        const ZCMapObjeto* nombrado = nullptr;
        if (objeto->m_info->SigueSenda)
            objeto = objeto->m_info->SigueSenda(objeto, ZCIdentificadorPrimario(parte), nombrado);
        // An element may name an object and still lead nowhere. It is recorded before the walk
        // gives up, so the length of porParte tells how many elements were understood.
        if (objeto || nombrado)
            porParte.append(nombrado);
        if (!objeto)
            return nullptr;
    }
    return objeto;
}

// Appends without clearing, which lets the overload for whole paths put the start frame in first.
const ZCMapObjeto* ZCMapObjeto::ObtenerObjetosFromIdCompuestoControl(const QStringList& partes,
                                                                     QList<const ZCMapObjeto*>& hallados) const
{
    QList<const ZCMapObjeto*> porParte;
    const ZCMapObjeto* objeto = SigueSendaControl(partes, porParte);
    AnadeNombrados(porParte, hallados);
    return objeto;
}

const ZCMapObjeto* ZCMapObjeto::ObtenerObjetosFromIdCompuestoControl(const QString& senda,
                                                                     QList<const ZCMapObjeto*>& hallados) const
{
    hallados.clear();
    if (!DesdeMarco(senda))
        return ObtenerObjetosFromIdCompuestoControl(PartesSenda(senda), hallados);
    const ZCMapObjeto* marco = MarcoInicio(this);
    if (!marco)
        return nullptr;
    hallados.append(marco);
    return marco->ObtenerObjetosFromIdCompuestoControl(PartesSenda(senda), hallados);
}

QList<const ZCMapObjeto*> ZCMapObjeto::GetObjetosSendaControl(const QString& senda) const
{
    QList<const ZCMapObjeto*> porParte;
    const ZCMapObjeto* inicio = this;
    if (DesdeMarco(senda)) {
        inicio = MarcoInicio(this);
        if (!inicio)
            return porParte;
        porParte.append(inicio);
    }
    // The returned object is not needed: a walk that breaks off shows as a list shorter than the
    // path, and null entries stay so that positions match the elements.
    inicio->SigueSendaControl(PartesSenda(senda), porParte);
    return porParte;
}

const ZCMapObjeto* ZCMapObjeto::AnalizarIdCompuestoControl(const QString& senda, QList<const ZCMapObjeto*>& hallados,
                                                           QString& error) const
{
    hallados.clear();
    const bool desdeMarco = DesdeMarco(senda);
    const ZCMapObjeto* inicio = desdeMarco ? MarcoInicio(this) : this;
    if (!inicio) {
        QString marco;
        GetMapInfoNombreSingular(moMarco, marco);
        const ZCMapCaja* caja = GetCaja();
        error = TraduceControl(QT_TRANSLATE_NOOP("ZCMapObjeto", "El proyecto %1 no tiene %2 %3"))
                    .arg(caja ? caja->GetNombre() : QString(), marco, IdMarcoInicio().GetTexto());
        return nullptr;
    }
    if (desdeMarco)
        hallados.append(inicio);

    QStringList partes = PartesSenda(senda);
    // Checked before the walk, and only on the first element; the result is then the frame itself.
    // For an empty path value(0) gives an empty text, which does not match.
    if (inicio->GetTipo() == moMarco && partes.value(0) == BarraDeEstado)
        return inicio;
    QList<const ZCMapObjeto*> porParte;
    const ZCMapObjeto* objeto = inicio->SigueSendaControl(partes, porParte);
    AnadeNombrados(porParte, hallados);
    if (objeto)
        return objeto;

    // The number of understood elements is also the index of the first one that failed. With A, B,
    // C and a failure at B it is 1, reported as part 2. After a leading dot, a failure at the
    // first element behind the frame gives 0, raised to 1 by the frame put in front, and so also
    // part 2.
    int fallida = porParte.size();
    if (desdeMarco) { // people count the frame as the first element
        partes.prepend(IdMarcoInicio().GetTexto());
        ++fallida;
    }
    // The short message serves a lone element without a dot. The three values go into a single arg
    // call, so a percent sign within the path is not taken for a placeholder. The question mark
    // stands in when the last element named an object but led nowhere, as the index is then past
    // the end.
    error = partes.size() == 1
                ? TraduceControl(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1 inexistente")).arg(senda)
                : TraduceControl(QT_TRANSLATE_NOOP("ZCMapObjeto", "%1\nParte nº %2 inexistente: %3"))
                      .arg(senda, QString::number(fallida + 1), partes.value(fallida, QStringLiteral("?")));
    return nullptr;
}

// Event connections

namespace {

// The first connection in list order that satisfies the condition wins; null without one.
template<class F>
ZCMapObjeto* BuscaConexion(const ZCMapObjeto* objeto, F vale)
{
    if (const ZCSubcaja* conexiones = objeto->GetSubcaja(moEventoConnect))
        for (ZCMapObjeto* conexion : *conexiones)
            if (vale(conexion))
                return conexion;
    return nullptr;
}

// Null when there is no connection, or when the slot it names is not in this object.
ZCMapObjeto* Manejador(const ZCMapObjeto* objeto, const ZCMapObjeto* conexion)
{
    return conexion ? objeto->GetObjeto(moEventoSlot, GetIDSlotEventoConnect(conexion)) : nullptr;
}

} // namespace

ZCMapObjeto* ZCMapObjeto::GetEventoConnect(EMISignalEventoConnect signal) const
{
    // Matches only connections whose control path is empty, not those of any control.
    return GetEventoConnect(signal, QString());
}

ZCMapObjeto* ZCMapObjeto::GetEventoConnect(EMISignalEventoConnect signal, const QString& control) const
{
    return BuscaConexion(this, [&](const ZCMapObjeto* conexion) {
        return GetSignalEventoConnect(conexion) == signal && GetIDCompuestoControlEventoConnect(conexion) == control;
    });
}

ZCMapObjeto* ZCMapObjeto::GetEventoConnect(const ZCIdentificadorRef& accion) const
{
    return BuscaConexion(this, [&](const ZCMapObjeto* conexion) {
        return GetSignalEventoConnect(conexion) == sgAccionDisparada && GetActionEventoConnect(conexion) == accion;
    });
}

ZCMapObjeto* ZCMapObjeto::GetEventoSlot(EMISignalEventoConnect signal) const
{
    return Manejador(this, GetEventoConnect(signal));
}

ZCMapObjeto* ZCMapObjeto::GetEventoSlot(EMISignalEventoConnect signal, const QString& control) const
{
    return Manejador(this, GetEventoConnect(signal, control));
}

ZCMapObjeto* ZCMapObjeto::GetEventoSlotAction(const ZCIdentificadorRef& accion) const
{
    return Manejador(this, GetEventoConnect(accion));
}

bool ZCMapObjeto::PuedeCrearVariablesEventParam() const
{
    // The object must lie directly in a box, and its kind must admit both variables and event
    // slots.
    return m_contenedor && m_contenedor->GetTipoContenedor() == tipoCaja && EsSubObjetoDelObjeto(moVariable) &&
           EsSubObjetoDelObjeto(moEventoSlot);
}

bool ZCMapObjeto::CreaVariablesEventParam(QList<ZCMapObjeto*>& creadas)
{
    if (!PuedeCrearVariablesEventParam())
        return false;
    static const ZCIdentificadorPrimario parametros("EVENT_PARAMS");
    static const ZCIdentificadorPrimario emisor("EVENT_SENDER_ID");
    static const ZCIdentificadorPrimario columna("EVENT_SENDER_COL");

    bool alguna = false;
    for (const ZCIdentificadorPrimario& id : {parametros, emisor, columna}) {
        // A variable that exists is left as it is, whatever its type. The column only makes sense
        // in a grid, so other kinds get two variables at most.
        if (GetObjeto(moVariable, id) || (id == columna && GetTipo() != moRejilla))
            continue;
        ZCMapObjeto* variable = NewObjeto(moVariable);
        variable->SetIdentificadorOnly(id, true);
        SetTipoVariable(variable, tvAlfabetico);
        if (id == parametros)
            SetArrayVariable(variable, true);
        SetPersistenciaVariable(variable, perMemoria);
        // The list is added to, not cleared, so a caller can collect over several objects.
        creadas.append(variable);
        alguna = true;
    }
    return alguna;
}

// Whether a process shows how far it is: found once, and forgotten when something below changes.

bool ZCMapObjeto::ManejaProgressBar() const
{
    // Works on a snapshot of the state. A fresh object holds 31; after the search it holds 63 if
    // nothing reports progress and 127 if something does.
    int estado = m_estadoRun;
    if (!(estado & progresoVisto)) {
        const ZCSublista* instrucciones = GetSublista(moInstruccion);
        // The recursive call caches the answer in each instruction visited as well, so later
        // searches can stop there.
        const auto maneja = [](const ZCMapObjeto* instruccion) {
            return (GetComandoInstruccion(instruccion) == ciSetPorcentajeHecho &&
                    !GetDesactivadaInstruccion(instruccion)) ||
                   instruccion->ManejaProgressBar();
        };
        if (instrucciones && std::any_of(instrucciones->begin(), instrucciones->end(), maneja))
            estado |= progresoManejado;
        estado |= progresoVisto;
        // Only the two progress bits are merged, in one atomic step. Writing the whole snapshot
        // back could undo a change of the enabled or visible bit made meanwhile, and setting the
        // bits apart could show another thread a finished search without its answer.
        m_estadoRun |= estado & (progresoVisto | progresoManejado);
    }
    return estado & progresoManejado;
}
