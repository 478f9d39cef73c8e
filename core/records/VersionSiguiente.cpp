/*
 * Tells which loaded objects, formulas, links and totals stay the same once the boxes in m_cajas
 * take the place of the loaded ones. The comparisons rest on GetSucesor, which maps a loaded
 * object to its next one. EsLaMisma compares two formulas with DiceLoMismo and then asks
 * SigueIgual about what they read, which leads back to EsLaMisma for computed fields;
 * DaElMismoMaestro does likewise for links. GetTotalesQueCambian applies this to the sums of the
 * loaded tables. Answers are kept in mutable hashes that are not cleared, so SetSucesor has to
 * come before the first question.
 */
#include "core/records/VersionSiguiente.h"

#include "core/formula/ResultadoFormula.h"
#include "core/formula/RutaFormula.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/Indice.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/Marcas.h"

#include <algorithm>

// What has become of something

const ZCMapObjeto* VersionSiguiente::BuscaPorMarca(const ZCContenedorMapObjetos& donde, EMITipoMapObjeto kind,
                                                   const QString& marca) const
{
    // The marks of a container and kind are gathered on first use, so later searches cost one
    // lookup. If two objects share a mark, the later one in the list wins; an unknown mark gives
    // null.
    auto suyos = m_marcas.find({&donde, kind});
    if (suyos == m_marcas.end()) {
        suyos = m_marcas.insert({&donde, kind}, {});
        QList<const ZCMapObjeto*> todos;
        donde.GetObjetos(kind, todos);
        for (const ZCMapObjeto* objeto : qAsConst(todos))
            suyos->insert(MarcaONombre(objeto), objeto);
    }
    return suyos->value(marca);
}

const ZCMapObjeto* VersionSiguiente::GetSucesor(const ZCMapObjeto* cargado) const
{
    // An answer given by SetSucesor is found here and wins over the search. Null is stored too, so
    // what has gone is not searched for again.
    const auto hallado = m_sucesores.constFind(cargado);
    if (hallado != m_sucesores.cend())
        return *hallado;
    const ZCMapObjeto* sucesor = BuscaSucesor(cargado);
    m_sucesores.insert(cargado, sucesor);
    return sucesor;
}

const ZCMapObjeto* VersionSiguiente::BuscaSucesor(const ZCMapObjeto* cargado) const
{
    const ZCMapCaja* caja = cargado->GetCaja();
    const auto siguiente = caja ? m_cajas.constFind(caja->GetIdentificador()) : m_cajas.cend();
    const ZCMapObjeto* padre = cargado->GetObjetoPadre();
    const ZCMapObjeto* padreAhora = padre ? GetSucesor(padre) : nullptr;
    // A top object stays when its box is not replaced, one below it when its parent has become
    // itself. So what lies in a box that stays maps to itself, unless SetSucesor has said
    // otherwise.
    if (padre ? padreAhora == padre : siguiente == m_cajas.cend())
        return cargado;
    if (padre && !padreAhora)
        return nullptr;
    if (cargado->EsObjetoAuto() && cargado->GetTipo() == moCampo) { // it comes to a table only when that is loaded
        const ZCMapObjeto* extension = GetEstibador()->GetObjeto(moTabla, GetIDTablaEnlazada(cargado));
        return extension && GetSucesor(extension) ? cargado : nullptr;
    }
    const ZCContenedorMapObjetos& antes = padre ? static_cast<const ZCContenedorMapObjetos&>(*padre) : *caja;
    const ZCContenedorMapObjetos& ahora = padre ? static_cast<const ZCContenedorMapObjetos&>(*padreAhora) : **siguiente;
    const EMITipoMapObjeto kind = cargado->GetTipo();
    const bool marcado = kind == moTabla || kind == moCampo || kind == moVariable;
    if (marcado)
        if (const ZCMapObjeto* suyo = BuscaPorMarca(ahora, kind, MarcaONombre(cargado)))
            return suyo;
    // Say X has gone and its brother Y is now called X. The mark of X finds nothing, its name
    // finds the former Y, whose mark a loaded object already had, and so X has no successor.
    const ZCMapObjeto* tocayo = ahora.GetObjeto(kind, cargado->GetIdentificador());
    // Its name may have passed to a brother.
    return tocayo && marcado && BuscaPorMarca(antes, kind, MarcaONombre(tocayo)) ? nullptr : tocayo;
}

const ZCMapCaja* VersionSiguiente::GetCaja(const QString& id) const
{
    const auto caja = m_cajas.constFind(id);
    return caja == m_cajas.cend() ? GetEstibador()->GetCaja(id) : *caja;
}

const ZCMapObjeto* VersionSiguiente::GetObjeto(EMITipoMapObjeto kind, const ZCIdentificadorRef& ref) const
{
    QString idCaja;
    ZCIdentificadorPrimario id;
    ref.Partir(idCaja, id);
    const auto caja = m_cajas.constFind(idCaja);
    // What a replaced box lacks is not sought in the loaded one, as that would bring back what has
    // been removed.
    return caja == m_cajas.cend() ? GetEstibador()->GetObjeto(kind, ref) : (*caja)->GetObjeto(kind, id);
}

// Formulas

bool VersionSiguiente::DiceLoMismo(const ZCMapObjeto* tabla, const ZCFormula& cargada, const ZCFormula& siguiente) const
{
    const FormulaCompilada &a = cargada.GetCompilada(), &b = siguiente.GetCompilada();
    // Scripts and formulas with errors are compared as text, together with the text they include.
    // For the next formula that is read through GetCaja, so a change in an included box counts as
    // well.
    if (a.tipo == ZCFormula::javaScript || a.error || b.error)
        return cargada == siguiente &&
               GetTextoIncluido(tabla, a) ==
                   GetTextoIncluido(GetSucesor(tabla), b, [this](const QString& id) { return GetCaja(id); });
    const auto mismoPaso = [](const FormulaCompilada::Paso& x, const FormulaCompilada::Paso& y) {
        return x.codigo == y.codigo && x.funcionCampo == y.funcionCampo && x.n == y.n && x.i == y.i;
    };
    const auto mismoLiteral = [](const ZCDato& x, const ZCDato& y) { return x.GetTipo() == y.GetTipo() && x == y; };
    const auto mismaPalabra = [](const FormulaCompilada::Palabra& x, const FormulaCompilada::Palabra& y) {
        return x.sistema == y.sistema && x.texto == y.texto;
    };
    const auto mismaReferencia = [](const FormulaCompilada::Referencia& x, const FormulaCompilada::Referencia& y) {
        return x.ref == y.ref && x.funcion == y.funcion;
    };
    // Fields may have got other names, and names other fields.
    const auto mismaRuta = [&](const FormulaCompilada::Ruta& x, const FormulaCompilada::Ruta& y) {
        const QStringList deX = x.texto.split(QLatin1Char('.')), deY = y.texto.split(QLatin1Char('.'));
        if (!(x.extension == y.extension) || deX.size() != deY.size())
            return false;
        bool igual = true;
        int vistos = 0;
        const ZCMapObjeto *antes = nullptr, *enlace = nullptr; // which have led to the table, in both versions
        RecorreRuta(tabla, deX, [&](int i, const ZCMapObjeto* suTabla, const ZCMapObjeto* campo) {
            const ZCMapObjeto *tablaAhora = GetSucesor(suTabla), *ahora = campo ? GetSucesor(campo) : nullptr;
            const ZCIdentificadorPrimario id = LeeIdentificadorFormula(deY.at(i));
            // A part that names no field in the loaded table has to be written the same, and must
            // not have become the name of a field in the next one, where it would mean something
            // else.
            const bool nada = !campo && tablaAhora && deX.at(i) == deY.at(i) && !tablaAhora->GetObjeto(moCampo, id);
            // If TOTAL has become IMPORTE, CLIENTE.TOTAL is the same as CLIENTE.IMPORTE, and not
            // as a new CLIENTE.TOTAL. After the first part, the link that led here must also find
            // the same master.
            igual = igual && (nada || (ahora && ahora->GetIdentificador() == id)) &&
                    (!enlace || DaElMismoMaestro(antes, enlace));
            antes = campo;
            enlace = ahora;
            vistos = i + 1;
        });
        // What the walk has not reached is compared as plain text.
        return igual && deX.mid(vistos) == deY.mid(vistos);
    };
    const auto son = [](const auto& x, const auto& y, const auto& igual) {
        return std::equal(x.cbegin(), x.cend(), y.cbegin(), y.cend(), igual);
    };
    return son(a.pasos, b.pasos, mismoPaso) && son(a.literales, b.literales, mismoLiteral) &&
           son(a.palabras, b.palabras, mismaPalabra) && son(a.referencias, b.referencias, mismaReferencia) &&
           son(a.rutas, b.rutas, mismaRuta);
}

// A computed field is judged by its formula, a stored one by its kind of link and the static table
// it chooses from, other objects by their text. A computed field that becomes stored takes the
// second way, so its old formula is not compared; a stored one that becomes computed fails on its
// type.
bool VersionSiguiente::SigueIgual(const ZCMapObjeto* leido) const
{
    const auto sabido = m_iguales.constFind(leido);
    if (sabido != m_iguales.cend())
        return *sabido;
    // Without this entry, a formula that reads its own field, directly or through others, would
    // recurse without end. The result overwrites it below.
    m_iguales.insert(leido, true); // while it is being looked into: it may read itself
    const ZCMapObjeto* ahora = GetSucesor(leido);
    bool igual = ahora != nullptr;
    if (igual && leido->GetTipo() != moCampo)
        igual = leido == ahora ||
                GetTextoLeido(leido) == GetTextoLeido(ahora, [this](const QString& id) { return GetCaja(id); });
    else if (igual && EsCampoFormula(GetTipoCampo(ahora)))
        igual = GetTipoCampo(leido) == GetTipoCampo(ahora) &&
                EsLaMisma(GetTablaDelSubObjeto(leido), GetFormulaCampo(leido), GetFormulaCampo(ahora));
    else if (igual) // where it chooses from another list, records may get back what they had there
        igual = GetTipoCampoPuntero(leido) == GetTipoCampoPuntero(ahora) &&
                GetIDTablaEstaticaEnlazada(leido) == GetIDTablaEstaticaEnlazada(ahora);
    m_iguales.insert(leido, igual);
    return igual;
}

bool VersionSiguiente::EsLaMisma(const ZCMapObjeto* tabla, const ZCFormula& cargada, const ZCFormula& siguiente) const
{
    if (!DiceLoMismo(tabla, cargada, siguiente))
        return false;
    // What the loaded formula reads is enough, because DiceLoMismo has already found that both say
    // the same.
    const QVector<const ZCMapObjeto*> leidos = GetLeidosDirectos(tabla, cargada.GetCompilada());
    return std::all_of(leidos.cbegin(), leidos.cend(), [this](const ZCMapObjeto* leido) { return SigueIgual(leido); });
}

bool VersionSiguiente::TieneLaMismaForma(const ZCMapObjeto* cargado, const ZCMapObjeto* siguiente) const
{
    // Each side looks up linked tables in its own version, so a link may differ through its master
    // alone.
    return GetFormaCampo(cargado, [](const ZCIdentificadorRef& id) {
               return GetEstibador()->GetObjeto(moTabla, id);
           }) == GetFormaCampo(siguiente, [this](const ZCIdentificadorRef& id) { return GetObjeto(moTabla, id); });
}

// Totals

/// By which a link finds its master.
static const ZCMapObjeto* GetIndiceDe(const ZCMapObjeto* enlace, const ZCMapObjeto* maestra)
{
    return GetTipoCampoPuntero(enlace) == cpIndirectoReal
               ? maestra->GetObjeto(moIndice, GetIDIndicePunteroIndirectoCampo(enlace))
               : GetIndiceCodigo(maestra);
}

bool VersionSiguiente::HallaLasMismas(const ZCMapObjeto* cargado, const ZCMapObjeto* siguiente) const
{
    if (!cargado || !siguiente)
        return cargado == siguiente;
    const ZCMapObjeto* tabla = cargado->GetObjetoPadre();
    // A part that is a field becomes the formula # plus its name. So EsLaMisma can compare it with
    // a part that is a formula, and a renamed field still matches.
    const auto da = [](const ZCMapObjeto* parte) {
        return GetMapCampoParte(parte) ? ZCFormula(QLatin1Char('#') + GetCampoParte(parte).GetTexto())
                                       : GetFormulaParte(parte);
    };
    const ZCSublista antes = GetSubObjetos(cargado, moParteIndice), ahora = GetSubObjetos(siguiente, moParteIndice);
    return GetTipoIndice(cargado) == GetTipoIndice(siguiente) &&
           EsLaMisma(tabla, GetCondicionParaIndexar(cargado), GetCondicionParaIndexar(siguiente)) &&
           std::equal(antes.begin(), antes.end(), ahora.begin(), ahora.end(),
                      [&](const ZCMapObjeto* a, const ZCMapObjeto* b) { return EsLaMisma(tabla, da(a), da(b)); });
}

bool VersionSiguiente::DaElMismoMaestro(const ZCMapObjeto* cargado, const ZCMapObjeto* siguiente) const
{
    // Has to precede the stored answer, which is kept by the loaded link alone and so holds only
    // for its successor.
    if (GetSucesor(cargado) != siguiente)
        return false;
    const auto sabido = m_maestros.constFind(cargado);
    if (sabido != m_maestros.cend())
        return *sabido;
    m_maestros.insert(cargado, true); // as in SigueIgual
    const ZCMapObjeto* tabla = cargado->GetObjetoPadre();
    const ZCMapObjeto* maestra = GetEstibador()->GetObjeto(moTabla, GetIDTablaEnlazada(cargado));
    const ZCMapObjeto* ahora = GetObjeto(moTabla, GetIDTablaEnlazada(siguiente));
    const QList<ZCFormula> resolvia = GetFormulasDeResolucionCampo(cargado),
                           resuelve = GetFormulasDeResolucionCampo(siguiente);
    // The code of a sub-master begins in the fields of its parents.
    const QList<ZCMapObjeto*> padres = GetCadena(cargado, GetMapCampoPadre),
                              padresAhora = GetCadena(siguiente, GetMapCampoPadre);
    // The null checks have to come before GetIndiceDe, which goes into the masters.
    const bool igual = GetTipoCampoPuntero(cargado) == GetTipoCampoPuntero(siguiente) && maestra && ahora &&
                       GetSucesor(maestra) == ahora &&
                       std::equal(padres.cbegin(), padres.cend(), padresAhora.cbegin(), padresAhora.cend(),
                                  [this](const ZCMapObjeto* a, const ZCMapObjeto* b) { return GetSucesor(a) == b; }) &&
                       HallaLasMismas(GetIndiceDe(cargado, maestra), GetIndiceDe(siguiente, ahora)) &&
                       std::equal(resolvia.cbegin(), resolvia.cend(), resuelve.cbegin(), resuelve.cend(),
                                  [&](const ZCFormula& a, const ZCFormula& b) { return EsLaMisma(tabla, a, b); });
    m_maestros.insert(cargado, igual);
    return igual;
}

QVector<Sumando> VersionSiguiente::GetSumandos(const ZCMapObjeto* siguiente, EMIModoComponenteActualizacion modo) const
{
    return ::GetSumandos(
        siguiente, [this](const ZCIdentificadorRef& ref) { return GetObjeto(moTabla, ref); }, modo);
}

QVector<Sumando> VersionSiguiente::GetSumandosDeNuevas(const ZCMapObjeto* total) const
{
    QList<const ZCMapObjeto*> cargadas, siguientes;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos())
        caja->GetObjetos(moTabla, cargadas);
    // Next tables that come from a loaded one; those of m_cajas that are not in here are new.
    // Tables that have gone add a null, which no lookup below asks for.
    QSet<const ZCMapObjeto*> conocidas;
    for (const ZCMapObjeto* tabla : qAsConst(cargadas))
        conocidas.insert(GetSucesor(tabla));
    for (const ZCMapCaja* caja : m_cajas)
        caja->GetObjetos(moTabla, siguientes);
    QVector<Sumando> suyos;
    for (const ZCMapObjeto* tabla : qAsConst(siguientes))
        for (const Sumando& sumando : conocidas.contains(tabla) ? QVector<Sumando>() : GetSumandos(tabla))
            if (sumando.total == total)
                suyos.append(sumando);
    return suyos;
}

bool VersionSiguiente::EsElMismo(const Sumando& cargado, const Sumando& siguiente) const
{
    const auto mismaFormula = [&](const ZCFormula& (*de)(const ZCMapObjeto*)) {
        return EsLaMisma(cargado.tabla, de(cargado.componente), de(siguiente.componente));
    };
    return GetSucesor(cargado.tabla) == siguiente.tabla && DaElMismoMaestro(cargado.enlace, siguiente.enlace) &&
           mismaFormula(GetCondicionComponenteActualizacion) && mismaFormula(GetFormulaValorComponenteActualizacion);
}

bool VersionSiguiente::SonLosMismos(const QVector<Sumando>& cargados, QVector<Sumando> siguientes) const
{
    // Order does not matter, but number does: each match is taken out of the copy and cannot serve
    // twice. Loaded A, A against A, B fails at the second A. With equal sizes, nothing is left
    // over once each loaded sum has found its own.
    return cargados.size() == siguientes.size() &&
           std::all_of(cargados.cbegin(), cargados.cend(), [&](const Sumando& cargado) {
               const auto suyo = std::find_if(siguientes.begin(), siguientes.end(),
                                              [&](const Sumando& otro) { return EsElMismo(cargado, otro); });
               if (suyo == siguientes.end())
                   return false;
               siguientes.erase(suyo);
               return true;
           });
}

bool VersionSiguiente::EmpiezaOtra(const QVector<Sumando>& cargados, const QVector<Sumando>& siguientes) const
{
    // Compares tables, not formulas: one that already added and now adds something else does not
    // count. Without loaded sums, any next one gives true.
    return std::any_of(siguientes.cbegin(), siguientes.cend(), [&](const Sumando& siguiente) {
        return std::none_of(cargados.cbegin(), cargados.cend(),
                            [&](const Sumando& cargado) { return GetSucesor(cargado.tabla) == siguiente.tabla; });
    });
}

// Gathers the sums of both versions by total, finds the loaded field of each, settles what tables
// that go or come mean, and then sifts out the totals that differ.
QVector<VersionSiguiente::Total> VersionSiguiente::GetTotalesQueCambian() const
{
    QVector<Total> totales, cambian;
    QHash<const ZCMapObjeto*, int> lugares; // by the field of the next version
    const auto total = [&](const ZCMapObjeto* ahora, const ZCMapObjeto* tabla) -> Total& {
        if (!lugares.contains(ahora)) {
            lugares.insert(ahora, totales.size());
            totales.append({nullptr, ahora, {}, {}, {}, {}});
        }
        // The reference holds only until another total is appended, so it is used within one
        // statement.
        Total& suyo = totales[lugares.value(ahora)];
        if (!suyo.tablas.contains(tabla))
            suyo.tablas.append(tabla);
        return suyo;
    };
    const auto esGuardado = [](const ZCMapObjeto* campo) { return campo && !EsCampoFormula(GetTipoCampo(campo)); };
    QList<const ZCMapObjeto*> tablas;
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos())
        caja->GetObjetos(moTabla, tablas);
    for (const ZCMapObjeto* tabla : qAsConst(tablas)) {
        const ZCMapObjeto* siguiente = GetSucesor(tabla);
        // Sums of a table that stays go to sumaba, those of one that goes to quedan. A total that
        // has gone, or is computed from now on, has no stored value to keep up and is left out.
        for (const Sumando& sumando : ::GetSumandos(tabla))
            if (const ZCMapObjeto* ahora = GetSucesor(sumando.total); esGuardado(ahora))
                (siguiente ? total(ahora, tabla).sumaba : total(ahora, tabla).quedan).append(sumando);
        for (const Sumando& sumando : siguiente ? GetSumandos(siguiente) : QVector<Sumando>())
            total(sumando.total, tabla).suma.append(sumando);
    }
    for (const ZCMapObjeto* tabla : totales.isEmpty() ? QList<const ZCMapObjeto*>() : tablas)
        for (const ZCMapObjeto* campo : GetSubObjetos(tabla, moCampo))
            if (esGuardado(campo) && lugares.contains(GetSucesor(campo)))
                totales[lugares.value(GetSucesor(campo))].antes = campo;
    for (Total& suyo : totales) {
        // Say A goes and B begins to add. B is taken to hold the records of A, so the sums of A
        // count as loaded ones and are compared with those of B. If no table begins, quedan stays
        // apart.
        if (EmpiezaOtra(suyo.sumaba, suyo.suma))
            suyo.sumaba += suyo.quedan;
        if (suyo.suma.isEmpty() && !suyo.sumaba.isEmpty())
            suyo.suma = GetSumandosDeNuevas(suyo.ahora);
    }
    QSet<const ZCMapObjeto*> otros; // loaded totals that come to hold something else
    // Besides answering remove_if, it puts a changed total into cambian and its loaded field into
    // otros, so totals tested later in the same pass already see it.
    const auto cambia = [&](const Total& t) {
        if (SonLosMismos(t.sumaba, t.suma) &&
            std::none_of(t.sumaba.cbegin(), t.sumaba.cend(),
                         [&otros](const Sumando& sumando) { return LeeAlguno(sumando, otros); }))
            return false;
        otros.insert(t.antes);
        cambian.append(t);
        return true;
    };
    // Say a customer's total adds up order totals and stands before them in the list. The first
    // pass finds the orders changed, the second the customer, the third nothing, which ends the
    // loop. Starting at -1 lets the first pass run while cambian is empty.
    for (int antes = -1; antes != cambian.size();) { // totals add to totals
        antes = cambian.size();
        totales.erase(std::remove_if(totales.begin(), totales.end(), cambia), totales.end());
    }
    return cambian;
}
