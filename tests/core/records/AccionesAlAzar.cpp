/*
 * Builds the four linked tables of a random case and lists what their triggers can do. Each entry
 * of `acciones` but the last tells one effect twice: `pasos` writes it as instructions for a
 * trigger, and `hace` does it to the Modelo, so both have to change together. The constructor of
 * Esquema makes the tables first and then turns each Regla into a trigger, or into a setting of
 * the ID field where the action has no steps. What nested writes answer in the model goes through
 * EnRegla, which decides whether it stops the change at work.
 */
#include "AccionesAlAzar.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/TablaEnlaces.h"
#include "tests/core/records/TablasDePrueba.h"

namespace AlAzar {

// Both lists are read by number, this one by table and the next by Campo, so their order has to be
// that of the enumerations. A table is also the master of the one behind it, which is why actions
// reach masters with `tabla - 1` and details with `tabla + 1`.
const char* const nombresTablas[] = {"GRUPOS", "PARTES", "LINEAS", "NOTAS"};
const char* const nombresCampos[] = {"ID", "NAME", "CLAVE", "G", "E", "A",   "B",      "F",  "D",
                                     "S",  "N",    "U",     "K", "T", "QID", "QCLAVE", "QE", "QB"};

namespace {

// Sets of triggers and of tables as bits, which Inventa tests by shifting. Notas has no details
// and Grupos has no master, so each is left out of one set.
constexpr int altas = 1 << trgAltaAnterior | 1 << trgAltaInterno | 1 << trgAltaPosterior,
              cambios = 1 << trgModificacionAnterior | 1 << trgModificacionInterno | 1 << trgModificacionPosterior,
              bajas = 1 << trgBajaAnterior | 1 << trgBajaInterno | 1 << trgBajaPosterior,
              anteriores = 1 << trgAltaAnterior | 1 << trgModificacionAnterior | 1 << trgBajaAnterior,
              conDetalles = 1 << Grupos | 1 << Partes | 1 << Lineas,
              conMaestro = 1 << Partes | 1 << Lineas | 1 << Notas, todas = conDetalles | conMaestro;

/// What becomes of a rule that another record refuses. That one is there already, lacks a parent, or is in use behind
/// the change, is no more than an answer.
Error EnRegla(Error error, Cambio::Que que, int momento)
{
    // Trigger numbers go in threes, with the one before the change at a multiple of three. Usada
    // from a nested Baja is therefore swallowed behind the change and becomes Rechazada before it.
    const bool responde =
        que == Cambio::Alta ? error == Repetida : que == Cambio::Baja && error == Usada && momento % 3;
    // Abierto passes as it is, because Corre leaves out a step with that answer instead of
    // comparing it.
    return error == Abierto || !error ? error : responde ? Ninguno : Rechazada;
}

QString Enlace(int tabla) { return nombresCampos[enlaces[tabla]]; }
// The name of the list of details: Grupos gives "PARTES_ID", Partes "LINEAS_E" and Lineas
// "NOTAS_E". The ending has to be the field that the constructor of Esquema gives to PonPlural.
QString Plural(int tabla) { return QString(nombresTablas[tabla + 1]) + '_' + (tabla == Grupos ? "ID" : "E"); }

// E stands for the link of the table at hand, which need not be the field E, so both halves look
// it up. A wish of 0 is none: with QB=4 the field B becomes 4, with QB=0 it stays.
template<Campo campo, Campo quiere>
std::vector<Paso> PasosEscribe(const Esquema&, int tabla)
{
    const QString deseo = QString('#') + nombresCampos[quiere];
    return {
        {ciIf, {deseo + ">0"}, {{ciModificarCampo, {campo == E ? Enlace(tabla) : nombresCampos[campo], deseo}, {}}}}};
}
template<Campo campo, Campo quiere>
Error Escribe(Modelo&, Ficha& r, int)
{
    if (r.v[quiere])
        r.v[campo == E ? enlaces[r.tabla] : campo] = r.v[quiere];
    return Ninguno;
}

/// A new record, with a name and key of its own. It gets values of the one at work from variables.
std::vector<Paso> PasosCrea(const ZCMapObjeto* tabla, int numero, const QString& codigo, const std::vector<Paso>& resto)
{
    std::vector<Paso> valores{{ciModificarCampo, {"NAME", "V"}, {}},
                              {ciModificarCampo, {"CLAVE", "V"}, {}},
                              {ciModificarCampo, {"G", "VG"}, {}}};
    // These go behind the common values, so that an entry for G can take the place of the one from
    // VG.
    valores.insert(valores.end(), resto.cbegin(), resto.cend());
    return {{ciSetVariableLocal, {"V", QString("#NAME+%1").arg(numero)}, {}},
            {ciSetVariableLocal, {"VG", "#G"}, {}},
            {ciSetVariableLocal, {"VE", codigo}, {}},
            {ciCrearNuevaFichaMemoria, {"M", tabla->GetFullID().GetTexto()}, valores},
            {ciAltaFicha, {"M"}, {}}};
}
Error Crea(Modelo& m, const Ficha& de, int numero, int momento, int tabla, const Valores& resto)
{
    Ficha nueva;
    nueva.tabla = tabla;
    // A record with NAME 7 that makes its master gives it 1007 as NAME and CLAVE. While that one
    // is there, a second try meets the unique NAME, and EnRegla takes the Repetida as an answer.
    nueva.v[NAME] = nueva.v[CLAVE] = de.v[NAME] + numero;
    nueva.v[G] = de.v[G];
    for (const auto& valor : resto)
        nueva.v[valor.first] = valor.second;
    return EnRegla(m.Alta(nueva), Cambio::Alta, momento);
}

// `campo` is in the table that the link leads to, while `formula` is worked out on the record that
// has the link.
struct Suma
{
    const char *campo, *formula;
    EMIModoComponenteActualizacion modo;
};
void PonSumas(ZCMapObjeto* tabla, const QString& enlace, const std::vector<Suma>& sumas)
{
    ZCMapObjeto* actualizacion = tabla->NewObjeto(moActualizacion);
    PonDato(actualizacion, Actualizacion_CampoEnlazado, Id(enlace.toLatin1().constData()));
    for (const Suma& suma : sumas) {
        ZCMapObjeto* componente = actualizacion->NewObjeto(moComponenteActualizacion);
        PonDato(componente, ComponenteActualizacion_Campo, Id(suma.campo));
        PonDato(componente, ComponenteActualizacion_Formula, ZCFormula(suma.formula));
        PonDato(componente, ComponenteActualizacion_Modo, qint8(suma.modo));
    }
}

} // namespace

// Inventa sorts the rules by their place here, so those that write only into their own record run
// first in a trigger. `propia` must be false for whatever touches other records, since Dispara
// then stores pending values before it runs.
const std::vector<Accion> acciones = {
    {"writes what its master adds up", todas, altas | cambios, true, PasosEscribe<B, QuiereB>, Escribe<B, QuiereB>},
    {"writes its link", conMaestro, altas | cambios, true, PasosEscribe<E, QuiereE>, Escribe<E, QuiereE>},
    {"writes its code", todas, altas | cambios, true, PasosEscribe<ID, QuiereID>, Escribe<ID, QuiereID>},
    {"writes its key", todas, altas | cambios, true, PasosEscribe<CLAVE, QuiereClave>, Escribe<CLAVE, QuiereClave>},
    {"refuses", todas, anteriores, true,
     [](const Esquema&, int) -> std::vector<Paso> {
         // Deseos draws A from 0 to 8, so only one in nine of its draws leads to a refusal.
         return {{ciIf, {"#A=7"}, {{ciSetRetornoProcesoNo, {}, {}}}}};
     },
     [](Modelo&, Ficha& r, int) { return r.v[A] == 7 ? Rechazada : Ninguno; }},
    {"writes into its master", conMaestro, altas | cambios | bajas, false,
     [](const Esquema&, int tabla) -> std::vector<Paso> {
         const Paso escribe{ciModificarFichaMaestro, {Enlace(tabla)}, {{ciModificarCampo, {"F", "V"}, {}}}};
         // Writing only where F is lower keeps triggers from calling each other for ever: with A=5
         // a master with F=3 gets 5, and the next time 5<5 does not hold.
         return {{ciSetVariableLocal, {"V", "#A"}, {}}, {ciIf, {'#' + Enlace(tabla) + ".F<V"}, {escribe}}};
     },
     [](Modelo& m, Ficha& r, int momento) {
         const int maestro = m.BuscaMaestro(r);
         return maestro < 0 || m.f[maestro].v[F] >= r.v[A]
                    ? Ninguno
                    : EnRegla(m.Modifica(maestro, {{F, r.v[A]}}), Cambio::Modificacion, momento);
     }},
    {"makes its master", conMaestro, altas | cambios | bajas, false,
     [](const Esquema& esquema, int tabla) {
         // The new master gets the code that the link names already. For a line, VG also puts the
         // new part into the line's group.
         return PasosCrea(esquema.GetTabla(tabla - 1), 1000, '#' + Enlace(tabla),
                          {{ciModificarCampo, {"ID", "VE"}, {}}});
     },
     [](Modelo& m, Ficha& r, int momento) {
         // A link of 0 asks for a master with code 0. Guarda answers Repetida to that unless the
         // table gives codes by itself, and EnRegla turns it into nothing done.
         return Crea(m, r, 1000, momento, r.tabla - 1, {{ID, r.v[enlaces[r.tabla]]}});
     }},
    {"deletes its master", conMaestro, 1 << trgBajaInterno | 1 << trgBajaPosterior, false,
     [](const Esquema& esquema, int tabla) -> std::vector<Paso> {
         // The key of a part is its group and then its code, so for a line "#G" has to come before
         // the link. Other masters are found by the code alone.
         QStringList codigo{esquema.GetTabla(tabla - 1)->GetFullID().GetTexto(), "ID"};
         if (tabla == Lineas)
             codigo += "#G";
         return {{ciCargarLista, codigo << '#' + Enlace(tabla), {{ciRecorrerListaEliminandoFichas, {}, {}}}}};
     },
     [](Modelo& m, Ficha& r, int momento) {
         // This runs only behind the deletion. Until then the record itself would still name its
         // master, and Baja would answer Usada.
         const int maestro = m.BuscaMaestro(r);
         return maestro < 0 ? Ninguno : EnRegla(m.Baja(maestro), Cambio::Baja, momento);
     }},
    {"writes into its details", conDetalles, altas | cambios | 1 << trgBajaAnterior, false,
     [](const Esquema&, int tabla) -> std::vector<Paso> {
         const Paso escribe{ciRecorrerListaLecturaEscritura, {}, {{ciModificarCampo, {"F", "V"}, {}}}};
         return {{ciSetVariableLocal, {"V", "#A"}, {}},
                 {ciCargarHistorico, {Plural(tabla)}, {{ciFiltrarLista, {"#F<V"}, {}}, escribe}}};
     },
     [](Modelo& m, Ficha& r, int momento) {
         const qint64 valor = r.v[A];
         // The list is made once, and the triggers of one detail may delete a later one, hence the
         // test of `hay` on each turn.
         for (const int n : m.GetDetalles(r))
             if (m.f[n].hay && m.f[n].v[F] < valor)
                 if (const Error error = EnRegla(m.Modifica(n, {{F, valor}}), Cambio::Modificacion, momento))
                     return error;
         return Ninguno;
     }},
    {"makes a detail that reads its sum", conDetalles, (altas | cambios) & ~anteriores, false,
     [](const Esquema& esquema, int tabla) {
         // The link is set before B because the formula of B reads through it: for a new part,
         // "#G.B" is the B of the group at work.
         return PasosCrea(esquema.GetTabla(tabla + 1), 2000, "#ID",
                          {{ciModificarCampo, {"ID", "V"}, {}},
                           {ciModificarCampo, {Enlace(tabla + 1), "VE"}, {}},
                           {ciModificarCampo, {"B", '#' + Enlace(tabla + 1) + ".B"}, {}}});
     },
     [](Modelo& m, Ficha& r, int momento) {
         // `r` holds what is stored, as Dispara stores and rereads it before an action that is not
         // `propia`.
         return Crea(m, r, 2000, momento, r.tabla + 1,
                     {{ID, r.v[NAME] + 2000}, {enlaces[r.tabla + 1], r.v[ID]}, {B, r.v[B]}});
     }},
    {"deletes its details", conDetalles, 1 << trgBajaAnterior, false,
     [](const Esquema&, int tabla) -> std::vector<Paso> {
         return {{ciCargarHistorico, {Plural(tabla)}, {{ciRecorrerListaEliminandoFichas, {}, {}}}}};
     },
     [](Modelo& m, Ficha& r, int momento) {
         // A part that lines still name cannot go. Since this runs before the change, EnRegla
         // makes Rechazada of the Usada, and the whole deletion fails.
         for (const int n : m.GetDetalles(r))
             if (const Error error = m.f[n].hay ? EnRegla(m.Baja(n), Cambio::Baja, momento) : Ninguno)
                 return error;
         return Ninguno;
     }},
    {"gives codes by itself", todas, 1, false, nullptr, nullptr},
};

QString Describe(const Regla& regla)
{
    return QString("%1 %2: %3")
        .arg(nombresTablas[regla.tabla], GetDescripcionTipoTrigger(EMITipoTrigger(regla.momento)),
             acciones[regla.accion].nombre);
}

Esquema::Esquema(ZCMapCaja* caja, const QVector<Regla>& reglas)
{
    // Masters come before their details, because links and plurals need the table with the number
    // below.
    for (int tabla = 0; tabla < NumeroTablas; ++tabla) {
        const bool enGrupo = tabla == Partes || tabla == Lineas;
        ZCMapObjeto* nueva = m_tablas[tabla] = caja->NewObjeto(moTabla);
        nueva->SetIdentificadorOnly(Id(nombresTablas[tabla]), true);
        PonDato(nueva, Tabla_Tipo, qint8(tabla == Partes ? ttSubMaestro : ttMaestro));
        // Each table gets all fields in the order of Campo, even those it has no use for, because
        // Corre and Compara reach the fields of a record by that number.
        for (int c = 0; c < NumeroCampos; ++c)
            if (c == G && enGrupo)
                PonEnlace(nueva, "G", m_tablas[Grupos]);
            else if (c == E && tabla > Partes)
                PonEnlace(nueva, "E", m_tablas[tabla - 1], enGrupo ? "G" : "");
            else
                PonCampo(nueva, {nombresCampos[c], tcNumerico, 4, 0, c == S || c == N});
        using Partes_ = QList<const char*>;
        // Guarda in the model checks these same unique keys: the code, within the group for parts,
        // then NAME and CLAVE.
        PonIndice(nueva, "ID", tiClaveUnica, tabla == Partes ? Partes_{"G", "ID"} : Partes_{"ID"});
        PonIndice(nueva, "NAME", tiClaveUnica, {"NAME"});
        PonIndice(nueva, "CLAVE", tiClaveUnica, {"CLAVE"});
        for (const char* variable : {"V", "VG", "VE"})
            PonVariable(nueva, variable, tvNumerico);
        if (tabla == Grupos)
            continue;
        if (tabla == Partes) {
            PonDato(nueva->GetObjeto(moCampo, Id("ID")), Campo_CampoPadre, Id("G"));
        } else {
            PonIndice(nueva, "E", tiAceptaRepetidas, enGrupo ? Partes_{"G", "E"} : Partes_{"E"});
            PonPlural(m_tablas[tabla - 1], nueva, "E");
        }
        if (enGrupo)
            PonPlural(m_tablas[Grupos], nueva, tabla == Partes ? "ID" : "E");
        PonSumas(nueva, Enlace(tabla),
                 {{"S", "#B+#F+#S", actAcumular}, {"N", "1", actAcumular}, {"U", "#D", actValorAbsoluto}});
    }
    // K is a plain number in the other tables. Here it becomes a link to a group by CLAVE instead
    // of by code, with T as a sum of its own.
    ZCMapObjeto* notas = m_tablas[Notas];
    ZCMapObjeto* clave = notas->GetObjeto(moCampo, Id("K"));
    PonDato(clave, Campo_TipoEnlace, qint8(cpIndirectoReal));
    PonDato(clave, Campo_TablaEnlazada, m_tablas[Grupos]->GetFullID());
    PonDato(clave, Campo_IndicePuntero, Id("CLAVE"));
    PonIndice(notas, "K", tiAceptaRepetidas, {"K"});
    PonSumas(notas, "K", {{"T", "#B", actAcumular}});

    // This comes last, because the steps ask this object for the tables next to their own, also
    // for those behind.
    for (const Regla& regla : reglas)
        if (acciones[regla.accion].pasos)
            PonInstrucciones(CrearTriggerTabla(m_tablas[regla.tabla], EMITipoTrigger(regla.momento)),
                             acciones[regla.accion].pasos(*this, regla.tabla));
        else
            PonDato(m_tablas[regla.tabla]->GetObjeto(moCampo, Id("ID")), Campo_GeneraClave, qint8(gclSiguiente));
}

} // namespace AlAzar
