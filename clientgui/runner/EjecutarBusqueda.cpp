/*
 * Runs a search object and returns the records found as a list processor. EjecutarObjetoBusqueda
 * makes that list and a second processor whose record and variables hold the parameters, lets the
 * user fill them in when the search has a form, and then calls Busca. There each active component
 * turns its limits into a text or into key buffers, has the session's data search one index, and
 * its list is mixed into what was found before. Filter and inversion come last, on the finished
 * list.
 */
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "core/formula/FormulaCompilada.h"
#include "core/formula/Funciones.h"
#include "core/kinds/Busqueda.h"
#include "core/kinds/ComponenteBusqueda.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/CalculaOFalla.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/Claves.h"
#include "core/records/ZCFicha.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>
#include <cstring>
#include <optional>

// A search object asks for what is looked for, searches one index after the other, and mixes what they find.

namespace {

/// One component: an index, and what it is searched for.
class Componente
{
public:
    // An ordinary index is looked up in the table of the parameter record, a complex one in the
    // store. When the lookup fails m_objeto stays null, which is what HayIndice tells, and the
    // caller has to ask that before calling Busca.
    Componente(const ZCMapObjeto* componente, ZCProcesadorFicha& parametros)
        : m_componente(componente), m_parametros(parametros),
          m_complejo(GetComplejidadIndiceComponenteBusqueda(componente) == griComplejo)
    {
        if (m_complejo) {
            m_objeto = GetEstibador()->GetObjeto(moIndiceComplejo, GetIndiceComplejoComponenteBusqueda(componente));
            if (m_objeto)
                m_indice = ZCDisenoIndice::DeComplejo(m_objeto);
            // m_k stays -1 here. A complex index has no position among the indexes of the record,
            // and therefore Valores reads no part of it from there.
            return;
        }
        const ZCDisenoTabla& diseno = parametros.GetFicha()->GetRegistro()->GetDiseno();
        m_k = diseno.PosicionIndice(GetIndiceComponenteBusqueda(componente));
        // A negative position must not reach BuscaIndice below. It leaves m_objeto null, and the
        // design is then not read.
        m_objeto =
            m_k < 0 ? nullptr : parametros.GetTabla()->GetObjeto(moIndice, GetIndiceComponenteBusqueda(componente));
        if (m_objeto)
            m_indice = *diseno.BuscaIndice(m_k);
    }

    bool HayIndice() const { return m_objeto; }
    bool EstaActivo() const
    {
        // Without a condition the component is active. Otherwise a result of zero switches it off.
        const ZCFormula& condicion = GetCondicionActivoComponenteBusqueda(m_componente);
        return condicion.isEmpty() || !Calcula(condicion).GetValor().IsZero();
    }
    bool Busca(ZCMainSucursalRunData& datos, ZCTabladir& lista) const;

private:
    ZCDato Calcula(const ZCFormula& formula) const { return CalculaOFalla(m_parametros, formula, m_componente); }
    QList<ZCDato> Valores(const QList<ZCFormula>& limite) const;
    bool BuscaPalabras(ZCMainSucursalRunData& datos, ZCTabladir& lista) const;

    // Neither this pointer nor the reference below is owned. A Componente lives for one turn of
    // the loop in the free function Busca, while both belong to the caller.
    const ZCMapObjeto* m_componente;
    ZCProcesadorFicha& m_parametros;
    const bool m_complejo;
    const ZCMapObjeto* m_objeto = nullptr;
    ZCDisenoIndice m_indice;
    int m_k = -1;
};

/// Whether a limit has been written as the day behind the last one.
bool MueveElDia(const ZCFormula& limite)
{
    // The compiled steps are looked at, not the text. A limit such as a date field + 1 has an
    // addition among its steps and gives true, so Componente::Busca leaves it as written; a bare
    // field gives false, and the limit is carried on to the end of its day. An addition anywhere
    // in the formula is enough.
    const QVector<FormulaCompilada::Paso>& pasos = limite.GetCompilada().pasos;
    return std::any_of(pasos.cbegin(), pasos.cend(), [](const FormulaCompilada::Paso& paso) {
        // The function table is consulted for function steps only. Other steps get an empty name,
        // which matches neither comparison.
        const char* funcion = paso.codigo == FormulaCompilada::funcion ? Funcion(paso.i).nombre : "";
        return paso.codigo == FormulaCompilada::suma || !std::strcmp(funcion, "addMonths") ||
               !std::strcmp(funcion, "monthStart");
    });
}

/// A part without a formula takes its value from the record that the user has filled in, up to the first empty one.
QList<ZCDato> Componente::Valores(const QList<ZCFormula>& limite) const
{
    // The values stand in the order of the parts of the index, and the list may be shorter than
    // the index. With one formula and an ordinary index of four parts, part 0 is calculated and
    // the rest come from the record; if part 2 is empty there, the result has two values.
    QList<ZCDato> valores;
    ZCRegistro& registro = *m_parametros.GetFicha()->GetRegistro();
    for (int p = 0; p < m_indice.partes.size(); ++p) {
        if (p < limite.size()) {
            const ZCFormula::ETipo tipo = limite.at(p).GetTipo();
            // A limit that is neither a general formula nor a script is treated like something
            // typed in, and goes through ComoDia as the values of the record do. A calculated one
            // is kept exactly as it came out.
            const bool tecleado = tipo != ZCFormula::otra && tipo != ZCFormula::javaScript;
            const ZCDato valor = Calcula(limite.at(p));
            valores.append(tecleado ? ComoDia(valor, m_indice.partes.at(p)) : valor);
        } else if (!m_complejo && !(m_indice.tipo == tiMultiplesClaves && p >= 1 && p < m_indice.alternativas)) {
            // A later value must not be appended after a gap, since it would move up into the
            // place of the missing part. In an index of several keys, parts 1 to alternativas - 1
            // do not get this far and do not end the loop: with alternativas 3 and no formulas,
            // part 0 is followed by part 3.
            if (registro.IsEmptyCampoParte(m_k, p))
                break;
            ZCDato valor;
            registro.GetCampoParte(m_k, p, valor);
            valores.append(ComoDia(valor, m_indice.partes.at(p)));
        }
    }
    return valores;
}

bool Componente::BuscaPalabras(ZCMainSucursalRunData& datos, ZCTabladir& lista) const
{
    // The values of all parts become one text, separated by spaces, so words given in several
    // fields are searched for together.
    QStringList textos;
    for (const ZCDato& valor : Valores(GetFormulasLimiteInicialComponenteBusqueda(m_componente)))
        textos.append(valor.GetTexto());
    const QString texto = textos.join(QLatin1Char(' '));
    const ZCFormula& todas = GetTodasLasPalabrasComponenteBusqueda(m_componente);
    // Without a formula all words are demanded. The choice matters only for an index of type
    // tiPalabras; the search by pieces of words below does not take it.
    const bool conTodas = todas.isEmpty() || !Calcula(todas).GetValor().IsZero();
    const ZCIdentificadorRef ref = m_objeto->GetFullID();
    const ZCIdentificadorPrimario& tabla = m_parametros.GetTabla()->GetIdentificador();
    const ZCIdentificadorPrimario& id = m_objeto->GetIdentificador();
    if (m_indice.tipo == tiPalabras)
        return m_complejo ? datos.BusTdPalabrasIC(ref, texto, conTodas, lista)
                          : datos.BusTdPalabras(tabla, id, texto, conTodas, lista);
    return m_complejo ? datos.BusTdTrozosPalabrasIC(ref, texto, lista)
                      : datos.BusTdTrozosPalabras(tabla, id, texto, lista);
}

// False means that the search could not be made, and ends the whole search object. Finding nobody
// is a success with an empty list.
bool Componente::Busca(ZCMainSucursalRunData& datos, ZCTabladir& lista) const
{
    if (m_indice.EsDePalabras())
        return BuscaPalabras(datos, lista);
    const ZCIdentificadorRef ref = m_objeto->GetFullID();
    const ZCIdentificadorPrimario& tabla = m_parametros.GetTabla()->GetIdentificador();
    const ZCIdentificadorPrimario& id = m_objeto->GetIdentificador();
    const EMIModoComponenteBusqueda modo = GetModoComponenteBusqueda(m_componente);
    QList<ZCDato> primeros, ultimos;
    // For the whole file both lists stay empty, and the key is built from no values at all.
    if (modo != busTodoElFichero)
        ultimos = primeros = Valores(GetFormulasLimiteInicialComponenteBusqueda(m_componente));
    bool conDia = false;
    if (modo == busEntreLimites) {
        const QList<ZCFormula> limite = GetFormulasLimiteFinalComponenteBusqueda(m_componente);
        ultimos = Valores(limite);
        // The formula behind the last value decides. If two values came out but only one formula
        // was written, the second value was read from the record; value(1) then lies outside the
        // list and yields a default formula instead of failing.
        if (!MueveElDia(limite.value(ultimos.size() - 1)))
            HastaFinDelDia(m_indice, ultimos);
    } else {
        // The key asked for can belong to nobody, so the index is not searched and the list stays
        // as it was.
        if (ClaveBuscada(m_objeto, primeros).nadie)
            return true;
        // Only the copy in ultimos is moved, while primeros keeps the start of the day. When it
        // was moved, a search for one day has become a range, and is made with two limits below.
        conDia = HastaFinDelDia(m_indice, ultimos);
    }
    QByteArray desde, hasta;
    // With an upper limit the first key opens a range; without one it is a leading part that the
    // keys found must share.
    CalcularBufferClave(m_indice, primeros, desde, modo == busEntreLimites || conDia ? modoBusDesde : modoBusParte);
    if (modo != busEntreLimites && !conDia)
        return m_complejo ? datos.BusTdParteIC(ref, desde, lista) : datos.BusTdParte(tabla, id, desde, lista);
    CalcularBufferClave(m_indice, ultimos, hasta, modoBusHasta);
    return m_complejo ? datos.BusTdLimitesIC(ref, desde, hasta, lista)
                      : datos.BusTdLimites(tabla, id, desde, hasta, lista);
}

void Mezcla(EMIMezclaComponenteBusqueda como, ZCTabladir& lista, const ZCTabladir& otra)
{
    // The list found so far is the left side and is changed in place, so the order of the
    // components counts. There is no default branch: another value leaves the list as it is.
    switch (como) {
    case mezCruzar: lista.Cruzar(otra); break;
    case mezAnadir: lista.Anadir(otra, false); break;
    case mezQuitar: lista.Quitar(otra); break;
    }
}

/// Nothing when a component cannot be searched.
std::optional<ZCTabladir> Busca(const ZCMapObjeto* busqueda, ZCMainSucursalRunData& datos,
                                ZCProcesadorFicha& parametros)
{
    ZCTabladir hallados;
    // Tells that no active component has been searched yet, which is not the same as being at the
    // first of the list: if component 1 is inactive, component 2 still finds it true. When none is
    // active the result is an empty list, not a failure.
    bool primero = true;
    const ZCSublista componentes = GetSubObjetos(busqueda, moComponenteBusqueda);
    for (const ZCMapObjeto* objeto : componentes) {
        const Componente componente(objeto, parametros);
        // Asked before EstaActivo, so a missing index stops the search even when its component is
        // switched off.
        if (!componente.HayIndice())
            return std::nullopt;
        if (!componente.EstaActivo())
            continue;
        ZCTabladir suyos;
        if (!componente.Busca(datos, suyos))
            return std::nullopt;
        const EMIMezclaComponenteBusqueda mezcla = GetMezclaComponenteBusqueda(objeto);
        // With nothing before it, what is taken away is taken from all. Of the first one people see no such choice.
        if (primero && mezcla == mezQuitar && objeto != componentes.first()) {
            // Out of records 1 to 5, a component that finds 2 and 3 leaves 1, 4 and 5. Taking them
            // from the empty list would leave nothing.
            if (!datos.BusAll(parametros.GetTabla()->GetIdentificador(), hallados))
                return std::nullopt;
            hallados.Quitar(suyos);
        } else if (primero) {
            // The mix chosen for it is ignored here, because crossing with the still empty list
            // would lose everything.
            hallados = suyos;
        } else {
            Mezcla(mezcla, hallados, suyos);
        }
        primero = false;
    }
    return hallados;
}

/// The record in which the user says what he looks for; false when he leaves it.
bool PideParametros(ZCProcesador& quien, ZCProcesadorLista& salida, ZCProcesadorFicha& parametros,
                    const ZCMapObjeto* formulario, QWidget* padre)
{
    // The form gets a processor of its own but works on the record of parametros, where Valores
    // will look for what was filled in. Variables are not shared in that way and have to be
    // carried over and back.
    const std::unique_ptr<ZCProcesadorFicha> pedida(salida.CrearProcesadorFichaMismaTabla());
    if (!pedida || !pedida->HayInterfaz())
        return false;
    pedida->InitObjetoMain(formulario);
    pedida->SetFichaDeTrabajo(parametros.GetFicha());
    pedida->SetDatosVariablesFrom(&parametros);
    const bool aceptada = PideFicha(quien, pedida.get(), padre);
    // Done before the answer is looked at, so changes to variables come back even when the user
    // leaves the form.
    parametros.SetDatosVariablesFrom(pedida.get());
    return aceptada;
}

} // namespace

// The caller owns the processor returned. It is null exactly when ok is false, and a search that
// finds nobody still returns an empty list with ok true.
ZCProcesador* EjecutarObjetoBusqueda(const ZCMapObjeto* busqueda, ZCProcesador* procesador, bool& ok, QWidget* padre)
{
    ok = false;
    const ZCMapObjeto* objetoTabla = GetTablaAsociada(busqueda);
    if (!objetoTabla)
        return nullptr;
    const ZCIdentificadorRef tabla = objetoTabla->GetFullID();
    ZCMainSucursalRun* sucursal = ProcesadorClient_GetSucursal(procesador);
    ZCIdentificadorPrimario idTabla;
    ZCMainSucursalRunData* datos = sucursal ? sucursal->GetSucursalDatos(tabla, idTabla) : nullptr;
    // Each step is tried only when the one before it succeeded, so the single test of parametros
    // below also covers session, data and output list.
    std::unique_ptr<ZCProcesadorLista> salida(datos ? procesador->CrearProcesadorLista(tabla) : nullptr);
    const std::unique_ptr<ZCProcesadorFicha> parametros(salida ? salida->CrearProcesadorFichaMismaTabla() : nullptr);
    if (!parametros)
        return nullptr;
    parametros->InitObjetoMain(busqueda);
    // Who launches the search with its variables set has them back as the search leaves them.
    const bool conVariables = procesador->m_pMOMain == busqueda;
    if (conVariables)
        parametros->SetDatosVariablesFrom(procesador);
    const ZCMapObjeto* formulario = GetEstibador()->GetObjeto(moFormulario, GetFormularioBusqueda(busqueda));
    std::optional<ZCTabladir> hallados;
    // Without a form the search runs at once. If the user leaves the form hallados stays unset,
    // and ok keeps its false.
    if (!formulario || PideParametros(*procesador, *salida, *parametros, formulario, padre))
        hallados = Busca(busqueda, *datos, *parametros);
    if (hallados) {
        salida->SetTabladir(*hallados);
        const ZCFormula& filtro = GetFormulaFiltroBusqueda(busqueda);
        ok = true;
        if (!filtro.isEmpty()) {
            // The output list needs the search as its main object and the variables of the
            // parameters before the filter runs, since its formula is calculated on this
            // processor.
            salida->InitObjetoMain(busqueda);
            salida->SetDatosVariablesFrom(parametros.get());
            ok = FiltraOFalla(*salida, filtro, busqueda, true, padre);
        }
        if (ok && EsInvertirListaBusqueda(busqueda))
            salida->InvertirOrden();
    }
    // Stands outside the branch above, so that the launcher gets its variables back after a search
    // that failed or was left, too.
    if (conVariables)
        procesador->SetDatosVariablesFrom(parametros.get());
    return ok ? salida.release() : nullptr;
}
