/*
 * Works out from a formula which linked records and object contents it reads, and later checks a
 * record against that. The constructor builds a tree in which each node stands for a record and
 * its children for the links that lead on from it. `Mira` walks the tree along the caches, and
 * asks through the callback for what is missing. What lies behind a missing record is looked at in
 * a later call, when that record has come, so a long path may take several rounds.
 */
#include "clientgui/session/records/CaminoCampo.h"

#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/FormulaCompilada.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

static ZCIdentificadorPrimario IndiceCodigo(const ZCClientFicha& ficha)
{
    const ZCDisenoTabla& diseno = ficha.GetRegistro()->GetDiseno();
    const ZCDisenoIndice* indice = diseno.BuscaIndice(diseno.GetIndiceCodigo());
    return indice ? indice->id : ZCIdentificadorPrimario();
}

/// Follows the paths of a formula, and those of the formula fields that it reads.
struct CaminoCampo::Analisis
{
    static constexpr int honduraMaxima = 24;    ///< formulas may name each other
    static constexpr int formulasMaximas = 500; ///< each by several ways
    CaminoCampo& camino;
    int formulas = 0;

    void Formula(Nodo& nodo, const ZCFormula& formula, const ZCMapObjeto* tabla, int hondura)
    {
        // Depths 0 to 24 are followed; this ends the recursion when two formula fields name each
        // other.
        if (formula.isEmpty() || !tabla || hondura > honduraMaxima)
            return;
        // The 501st formula gives up the analysis and leaves the whole matter to the server.
        if (++formulas > formulasMaximas) {
            LeeOtras();
            return;
        }
        const FormulaCompilada& compilada = formula.GetCompilada();
        if (compilada.EjecutaOtras()) // nobody knows what those read
            LeeOtras();
        camino.m_variables |= !compilada.variablesGlobales.isEmpty();
        for (const FormulaCompilada::Ruta& ruta : compilada.rutas)
            Ruta(nodo, ruta.texto.split(QLatin1Char('.')), tabla, hondura);
    }

    void LeeOtras()
    {
        // Makes `Mira` answer `Server` without a look at the caches, and the empty name tells that
        // any table may be concerned.
        camino.m_server = true;
        camino.m_tablas << QString();
    }

    void Ruta(Nodo& nodo, QStringList partes, const ZCMapObjeto* tabla, int hondura)
    {
        // Takes one part off the path at each step: of "a.b.c", `a` is looked up here and "b.c" in
        // the table to which it links.
        const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
        const int i = diseno->PosicionCampo(ZCIdentificadorPrimario(partes.takeFirst()));
        const ZCDisenoTabla::Campo* campo = diseno->BuscaCampo(i);
        if (!campo)
            return;
        // The key of such a link is computed from other fields, and these may lie behind links.
        if (campo->enlace == cpIndirectoVirtual)
            for (const ZCFormula& formula : campo->resolucion)
                Formula(nodo, formula, tabla, hondura + 1);
        if (partes.isEmpty()) {
            if (campo->tipo == tcFormulaPlural || campo->tipo == tcFormulaDinamica)
                LeeOtras();
            if (campo->EsFormula())
                Formula(nodo, campo->formula, tabla, hondura + 1);
            if (campo->EsObjeto() && campo->objeto != coBinario && !nodo.objetos.contains(campo->id))
                nodo.objetos << campo->id;
            return;
        }
        // Behind these there is no record to fetch, so the path ends.
        if (campo->enlace == cpEstatica || campo->enlace == cpNinguno)
            return;
        QString caja;
        ZCIdentificadorPrimario suya;
        campo->tablaEnlazada.Partir(caja, suya);
        camino.m_tablas << suya.GetTexto();
        if (const ZCMapObjeto* enlazada = GetEstibador()->GetObjeto(moTabla, campo->tablaEnlazada))
            Ruta(Detras(nodo, *campo), partes, enlazada, hondura);
    }

    Nodo& Detras(Nodo& nodo, const ZCDisenoTabla::Campo& campo)
    {
        // Paths with the same beginning share a node: "a.b" and "a.c" look up the record behind
        // `a` once. The reference holds until something is added to the same list, and the
        // recursion adds only below the node that it is given.
        const auto hay = std::find_if(nodo.detras.begin(), nodo.detras.end(),
                                      [&](const Nodo& otro) { return otro.campo == campo.id; });
        if (hay != nodo.detras.end())
            return *hay;
        nodo.detras.push_back({campo.id, campo.enlace, campo.indice, {}, {}});
        return nodo.detras.back();
    }
};

CaminoCampo::CaminoCampo(const ZCFormula& formula, const ZCMapObjeto* tabla)
{
    Analisis{*this}.Formula(m_raiz, formula, tabla, 0);
}

CaminoCampo::EEstado CaminoCampo::Mira(ZCClientFicha& ficha, const Pide& pide) const
{
    return m_server ? Server : Mira(m_raiz, ficha, pide);
}

CaminoCampo::EEstado CaminoCampo::Mira(const Nodo& nodo, ZCClientFicha& ficha, const Pide& pide)
{
    EEstado estado = Listo;
    const auto falta = [&](ZCClientFicha& de, const ZCIdentificadorPrimario& indice, const QByteArray& clave) {
        // The states are ordered by weight, and `max` keeps the worst. A refused request means
        // that it has been looked for in vain, so waiting would not help.
        estado = std::max(estado, pide(de, indice, clave) ? Falta : Server);
    };
    for (const ZCIdentificadorPrimario& campo : nodo.objetos) {
        QString clave;
        // A content counts as missing when neither the record nor the cache has it and there is a
        // key to ask with.
        if (!ficha.GetRegistro()->GetCampoObjeto(campo) &&
            !ficha.GetSucursal()->LoadCampoObjetoFromCache(ficha.GetRegistro(), campo, clave) && !clave.isEmpty())
            falta(ficha, {}, clave.toLatin1());
    }
    for (const Nodo& detras : nodo.detras) {
        const bool porCodigo = detras.enlace == cpMaestro || detras.enlace == cpMaestroExtension;
        if (!porCodigo && detras.enlace != cpIndirectoReal && detras.enlace != cpIndirectoVirtual)
            return Server;
        // The key of such a link is computed from fields that may still be missing, so it waits
        // for them. This relies on the order of the nodes: `Ruta` enters the links that the key
        // needs before the link itself.
        if (detras.enlace == cpIndirectoVirtual && estado != Listo)
            return estado;
        QByteArray clave;
        bool hallada = false;
        auto* maestro = qobject_cast<ZCClientFicha*>(ficha.TicarMaestroFromCache(detras.campo, clave, hallada));
        // A link with an empty key leaves the state as it is, for there is nothing to read.
        if (maestro && hallada)
            estado = std::max(estado, Mira(detras, *maestro, pide));
        else if (maestro && !clave.isEmpty())
            falta(*maestro, porCodigo ? IndiceCodigo(*maestro) : detras.indice, clave);
    }
    return estado;
}
