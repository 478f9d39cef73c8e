/*
 * Works out how the records and index keys of a table are laid out in bytes, and which fields have
 * to react when another changes. ZCDisenoTabla::De builds a layout at the first question and
 * shares it from a store for the whole process until Olvida drops it. The constructor places the
 * fields, then describes the indexes over them, then links the dependents, each step using the
 * results of those before. The same store keeps, for each table asked about, the updates that
 * other tables make to it through their links.
 */
#include "core/records/ZCDisenoTabla.h"

#include "core/kinds/Actualizacion.h"
#include "core/kinds/ComponenteActualizacion.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/ParteIndiceComplejo.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/records/AportesPorClave.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ZCDecimalPartes.h"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <shared_mutex>

namespace {

/// The layouts in use. Tables under construction have none, so that a change asks only for their number.
struct Disenos
{
    // Guards both hashes: shared for looking up, exclusive for changing.
    std::shared_mutex mutex;
    QHash<const ZCMapObjeto*, ZCDisenoTabla::Puntero> disenos;
    QHash<const ZCMapObjeto*, QVector<AportePorClave>> aportes; ///< what one table says of another
    // Entries of both hashes together, readable without the lock so that Olvida can return at once
    // when there is nothing to drop.
    std::atomic<int> cuantos{0};

    // To be called after each change of a hash, while the mutex is still held exclusively.
    void Cuenta() { cuantos.store(disenos.size() + aportes.size(), std::memory_order_release); }
};

/// Never destroyed: project objects that live as long as the program ask it when they go.
Disenos& GetDisenos()
{
    static auto disenos = new Disenos;
    return *disenos;
}

/// Whether the field's bytes can hold a value of its type: a damaged box may say otherwise.
bool EsLegible(EMITipoCampo tipo, int longitud)
{
    switch (tipo) {
    // The upper bound also keeps the shift in PonRango within 80 bits, as that is called only for
    // legible fields.
    case tcNumerico: return longitud >= 1 && longitud <= 10;
    case tcFecha:
    case tcHora: return longitud >= 3;
    case tcTiempo: return longitud >= 4;
    default: return longitud >= 1 && tipo >= tcAlfa256 && tipo <= tcObjeto;
    }
}

// Sets the lowest and highest integer that the field takes. The bytes alone give 0 to 65535 for
// two unsigned bytes and -32767 to 32767 for two signed ones; the range is symmetric, so -32768 is
// not in it. The limits of the field's definition can then only narrow this.
void PonRango(ZCDisenoTabla::Campo& campo, double minimo, double maximo)
{
    using Entero = decltype(campo.minimo);
    const Entero uno = 1;
    const int bits = 8 * campo.longitud - (campo.signo ? 1 : 0);
    campo.maximo = (uno << bits) - 1;
    campo.minimo = campo.signo ? -campo.maximo : 0;
    // Limits that are equal or the wrong way round count as none, and the whole range of the bytes
    // stays.
    if (!(maximo > minimo))
        return;
    // A limit that no number of this field reaches does not bind.
    const auto entero = [&campo](double limite, Entero siNoCabe) {
        u128 c;
        if (!ZCDecimalPartes::Entera(ZCDecimal(limite), campo.decimales, c))
            return siNoCabe;
        // The conversion yields the magnitude, so the sign is put back here. The result is then
        // held within the range of the bytes: an upper limit of 500 without decimals becomes 127
        // in one signed byte.
        const Entero n = limite < 0 ? -Entero(c) : Entero(c);
        return std::min(std::max(n, campo.minimo), campo.maximo);
    };
    // Kept aside until the upper limit is done, because the lambda reads campo.minimo and has to
    // see the range of the bytes both times.
    const Entero desde = entero(minimo, campo.minimo);
    campo.maximo = entero(maximo, campo.maximo);
    campo.minimo = desde;
}

/// What a part says of itself, in a simple or in a complex index.
struct DatosParte
{
    EMIModoParteIndice modo;
    EMIConversionParteIndice conversion;
    int longitud;
    int decimales;
    bool signo;
    ZCFormula formula;
    // Null when the part names no field that is known.
    const ZCMapObjeto* campo;
};

// Settles type, length and decimals of a part. A part without formula or conversion takes them
// from its field, apart from the length of a portion; the others use what the part itself
// declares.
ZCDisenoParte CreaParte(const DatosParte& datos, bool palabras)
{
    ZCDisenoParte parte;
    // A whole field is not converted, whatever conversion is noted in the part.
    const EMIConversionParteIndice conversion = datos.modo == mpiCampoCompleto ? cpiNinguna : datos.conversion;
    // Indexes of words and pieces ignore a formula, so such a part is treated by its field or
    // conversion.
    const bool esFormula = datos.modo == mpiFormula && !palabras;
    parte.longitud = datos.modo == mpiCampoCompleto && datos.campo ? GetLongitudCampo(datos.campo) : datos.longitud;
    parte.objeto = datos.campo && GetTipoCampo(datos.campo) == tcObjeto;
    if (esFormula)
        parte.formula = datos.formula;
    // Remains for a formula without conversion and for a part without a field.
    parte.tipo = tcAlfaLatin1;
    if (!esFormula && conversion == cpiNinguna) {
        if (datos.campo) {
            parte.tipo = GetTipoCampo(datos.campo);
            parte.decimales = GetDecimalesCampo(datos.campo);
            parte.signo = GetSignoCampo(datos.campo);
            // Judged by the length of the field, not by that of the portion.
            parte.directa = !parte.objeto && EsLegible(parte.tipo, GetLongitudCampo(datos.campo));
            // The same condition as in ZCBuscador::BusCampoLimites: a signed number that is no
            // link. ZCBuscadorIndice splits its ranges at the parts marked here.
            parte.sinLlenarEsCero = parte.directa && parte.tipo == tcNumerico && parte.signo &&
                                    GetTipoCampoPuntero(datos.campo) == cpNinguno;
        }
        return parte;
    }
    parte.decimales = datos.decimales;
    parte.signo = datos.signo;
    switch (conversion) {
    case cpiNumero: parte.tipo = tcNumerico; break;
    case cpiFecha: parte.tipo = tcFecha; break;
    case cpiHora: parte.tipo = tcHora; break;
    case cpiTiempo: parte.tipo = tcTiempo; break;
    case cpiAlfa256: parte.tipo = tcAlfa256; break;
    case cpiAlfa128: parte.tipo = tcAlfa128; break;
    case cpiAlfa64: parte.tipo = tcAlfa64; break;
    case cpiAlfa40: parte.tipo = tcAlfa40; break;
    default: break;
    }
    return parte;
}

/// Sums up an index whose parts are there.
void Remata(ZCDisenoIndice& indice, int numeroClaves, bool complejo)
{
    if (indice.tipo == tiMultiplesClaves) {
        // The first parts of such an index are alternatives for one place in the key. Their number
        // is held between 1 and the number of parts, and is 0 when there are none.
        indice.alternativas = std::min(std::max(numeroClaves, 1), indice.partes.size());
        // A simple index makes the place as wide as its longest alternative, a complex one as wide
        // as its first part. Alternatives of 10, 20 and 5 bytes give 20 in the one and 10 in the
        // other.
        for (int p = 0; p < (complejo ? std::min(indice.alternativas, 1) : indice.alternativas); ++p)
            indice.lugar = std::max(indice.lugar, indice.partes.at(p).longitud);
    }
    switch (indice.tipo) {
    // Parts of 10 and 4 bytes make a unique key of 14 bytes and a repeatable one of 18, or 22 with
    // dosDirs. For multiple keys LongitudPartes relies on the place and the number of alternatives
    // set above.
    case tiClaveUnica: indice.longitud = indice.LongitudPartes(indice.partes.size()); break;
    case tiPalabras: indice.longitud = 10; break;
    case tiMultiplesClaves:
    case tiAceptaRepetidas: indice.longitud = indice.LongitudPartes(indice.partes.size()) + 4; break;
    case tiTrozosDePalabras: indice.longitud = 6; break;
    }
    if (indice.dosDirs)
        indice.longitud += 4;
}

} // namespace

// Indexes

int ZCDisenoIndice::LongitudPartes(int n) const
{
    if (n < 1)
        return 0;
    if (EsDePalabras())
        return tipo == tiPalabras ? 10 : 6;
    int longitud = lugar;
    for (int p = alternativas; p < std::min(n, partes.size()); ++p)
        longitud += partes.at(p).longitud;
    return longitud;
}

int ZCDisenoIndice::PartesParaBuscar() const
{
    if (EsDePalabras())
        return 1;
    // All alternatives together are one part to a search, so four parts of which three are
    // alternatives leave 2.
    return partes.size() - std::max(alternativas - 1, 0);
}

bool ZCDisenoIndice::EsDePalabras() const { return tipo == tiPalabras || tipo == tiTrozosDePalabras; }

// Builds a new layout at each call; the store of table layouts does not keep it.
ZCDisenoIndice ZCDisenoIndice::DeComplejo(const ZCMapObjeto* objeto)
{
    ZCDisenoIndice indice;
    indice.id = objeto->GetIdentificador();
    indice.tipo = GetTipoIndiceComplejo(objeto);
    indice.condicion = GetCondicionParaIndexarComplejo(objeto);
    indice.listaNegra = GetListaNegraIndiceComplejo(objeto);
    indice.otraTabla = GetTablaPrimariaIndiceComplejo(objeto) != GetTablaBusquedasIndiceComplejo(objeto);
    // A unique key stays without the four extra bytes even when it leads to another table. Remata
    // reads this, so it has to be set before.
    indice.dosDirs = indice.tipo != tiClaveUnica && indice.otraTabla;
    indice.resolucion = GetFormulaResolucionDirIndiceComplejo(objeto);
    for (int p = 0; p < NumeroPartesIndiceComplejo(objeto); ++p) {
        const ZCMapObjeto* o = GetParteIndiceComplejo(objeto, p);
        ZCDisenoParte parte = CreaParte({GetModoParteIndiceComplejo(o),
                                         EMIConversionParteIndice(o->Propiedad<qint8>(ParteIndiceComplejo_Conversion)),
                                         GetLongitudPorcionParteIndiceComplejo(o), GetDecimalesParteIndiceComplejo(o),
                                         GetSignoParteIndiceComplejo(o), GetFormulaParteIndiceComplejo(o),
                                         GetMapCampoParteIndiceComplejo(o)},
                                        indice.EsDePalabras());
        const ZCFormula& campo = GetCampoParteIndiceComplejo(o);
        // Only a plain field or a path is kept as a route, without the first character of its
        // text.
        if (campo.GetTipo() == ZCFormula::campo || campo.GetTipo() == ZCFormula::ruta)
            parte.ruta = campo.GetTextoCompacto().mid(1);
        indice.partes.append(parte);
    }
    Remata(indice, GetNumeroClavesIndiceComplejo(objeto), true);
    return indice;
}

// The table

ZCDisenoTabla::Puntero ZCDisenoTabla::De(const ZCMapObjeto* tabla)
{
    // A null table gets a layout too, an empty one that is stored like the others.
    Disenos& todos = GetDisenos();
    {
        std::shared_lock lee(todos.mutex);
        if (Puntero diseno = todos.disenos.value(tabla))
            return diseno;
    }
    // Built without holding the lock, so questions for other tables need not wait. Two threads may
    // therefore build the same layout at once.
    auto nuevo = std::make_shared<const ZCDisenoTabla>(tabla);
    std::unique_lock escribe(todos.mutex);
    Puntero& diseno = todos.disenos[tabla];
    // The layout that came first stays and the later one is discarded, so that all callers share
    // the same one.
    if (!diseno) {
        diseno = nuevo;
        todos.Cuenta();
    }
    return diseno;
}

// Whoever still holds the layout keeps it alive and goes on with the old one; the next call of De
// builds a new one.
void ZCDisenoTabla::Olvida(const ZCMapObjeto* tabla)
{
    Disenos& todos = GetDisenos();
    if (!todos.cuantos.load(std::memory_order_acquire))
        return;
    std::unique_lock escribe(todos.mutex);
    const Puntero diseno = todos.disenos.take(tabla); // freed outside the lock
    // All of them go, as the updates of the changed table may be listed under any other.
    todos.aportes.clear();
    todos.Cuenta();
    // Locals are destroyed in reverse order, so without this call the layout would be released
    // while the lock is still held.
    escribe.unlock();
}

QVector<AportePorClave> GetAportesPorClave(const ZCMapObjeto* tabla)
{
    Disenos& todos = GetDisenos();
    {
        std::shared_lock lee(todos.mutex);
        // Looks for the entry itself, because an empty list is also a result and need not be
        // worked out again.
        const auto hechas = todos.aportes.constFind(tabla);
        if (hechas != todos.aportes.cend())
            return *hechas;
    }
    QVector<AportePorClave> aportes;
    const ZCIdentificadorRef suya = tabla->GetFullID();
    for (const ZCMapCaja* caja : GetEstibador()->GetCajasDatos()) {
        const ZCSubcaja* tablas = caja->GetSubcaja(moTabla);
        // A box without tables counts as one with an empty list.
        for (const ZCMapObjeto* otra : tablas ? *tablas : ZCSubcaja()) {
            for (int a = 0; a < NumeroActualizaciones(otra); ++a) {
                const ZCMapObjeto* actualizacion = GetActualizacion(otra, a);
                const ZCMapObjeto* campo = otra->GetObjeto(moCampo, GetCampoEnlazadoActualizacion(actualizacion));
                const EMITipoCampoPuntero enlace = campo ? GetTipoCampoPuntero(campo) : cpNinguno;
                // An update counts when its link field leads to this table, either as a master or
                // through an index as a real indirect link. The master gets an empty index
                // identifier, the other one that of its index.
                if ((enlace == cpIndirectoReal || enlace == cpMaestro) && GetIDTablaEnlazada(campo) == suya)
                    aportes.append({actualizacion, enlace == cpMaestro ? ZCIdentificadorPrimario()
                                                                       : GetIDIndicePunteroIndirectoCampo(campo)});
            }
        }
    }
    std::unique_lock escribe(todos.mutex);
    // If another thread has stored its list meanwhile, this one takes its place.
    todos.aportes.insert(tabla, aportes);
    todos.Cuenta();
    return aportes;
}

// Tells whether an update from another table writes into the field. With asignan any mode of
// update counts, without it only those that accumulate.
bool EsTotal(const ZCMapObjeto* tabla, const ZCIdentificadorPrimario& campo, bool asignan)
{
    for (const AportePorClave& aporte : GetAportesPorClave(tabla))
        for (int c = 0; c < NumeroComponentesActualizacion(aporte.actualizacion); ++c) {
            const ZCMapObjeto* componente = GetComponenteActualizacion(aporte.actualizacion, c);
            if (GetIDCampoComponenteActualizacion(componente) == campo &&
                (asignan || GetModoComponenteActualizacion(componente) == actAcumular))
                return true;
        }
    return false;
}

ZCDisenoTabla::ZCDisenoTabla(const ZCMapObjeto* tabla) : m_tabla(tabla)
{
    if (!tabla)
        return;
    // The order matters: the parts of indexes are looked up by field position, and the dependents
    // need both the parents of the fields and the finished indexes.
    PonCampos();
    PonIndices();
    PonDependientes();
}

int ZCDisenoTabla::PosicionIndice(const ZCIdentificadorPrimario& id) const
{
    const auto i =
        std::find_if(m_indices.cbegin(), m_indices.cend(), [&](const ZCDisenoIndice& k) { return k.id == id; });
    // An unknown identifier gives -1.
    return i != m_indices.cend() ? int(i - m_indices.cbegin()) : -1;
}

// Direct reference into the layout, valid only as long as that lives; a table without a field ID
// gets a shared empty list.
const QVector<int>& ZCDisenoTabla::GetPadresCodigo() const
{
    static const QVector<int> ninguno;
    return m_codigo < 0 ? ninguno : m_campos.at(m_codigo).ascendientes;
}

bool ZCDisenoTabla::TieneExtensiones() const
{
    return std::any_of(m_campos.cbegin(), m_campos.cend(),
                       [](const Campo& campo) { return campo.enlace == cpMaestroExtension; });
}

void ZCDisenoTabla::PonCampos()
{
    const int n = ::NumeroCampos(m_tabla);
    m_campos.resize(n);
    for (int i = 0; i < n; ++i) {
        const ZCMapObjeto* o = ::GetCampo(m_tabla, i);
        Campo& campo = m_campos[i];
        campo.id = o->GetIdentificador();
        // Fields follow each other without gaps: lengths 4, 10 and 2 give the positions 0, 4 and
        // 14 and a record of 16 bytes.
        campo.posicion = m_longitud;
        campo.longitud = ::GetLongitudCampo(o);
        m_longitud += campo.longitud;
        campo.tipo = ::GetTipoCampo(o);
        campo.legible = EsLegible(campo.tipo, campo.longitud);
        campo.objeto = ::GetTipoCampoObjeto(o);
        campo.decimales = ::GetDecimalesCampo(o);
        campo.signo = ::GetSignoCampo(o);
        if (campo.tipo == tcNumerico && campo.legible)
            PonRango(campo, GetMinimoCampo(o), GetMaximoCampo(o));
        campo.formula = GetFormulaCampo(o);
        campo.contenidoInicial = GetContenidoInicialCampo(o);
        campo.enlace = ::GetTipoCampoPuntero(o);
        campo.tablaEnlazada = GetIDTablaEnlazada(o);
        campo.tablaEstatica = GetIDTablaEstaticaEnlazada(o);
        // A sibling link is ordered by an index of its own; the other kinds take the one of the
        // indirect link.
        campo.indice =
            campo.enlace == cpHermanoContiguo ? GetIDIndiceHermanoCampo(o) : GetIDIndicePunteroIndirectoCampo(o);
        campo.plural = GetIDHistoricoDeSingularCampo(o);
        campo.resolucion = GetFormulasDeResolucionCampo(o);
        campo.modoBuscar = GetModoBuscarCampo(o);
        campo.siguiente = GetDireccionHermanoCampo(o) == dirSiguiente;
        campo.partesComunes = GetNumeroPartesComunesHermanoCampo(o);
        m_posiciones.insert(campo.id, i);
    }
    m_codigo = PosicionCampo(ZCIdentificadorPrimario("ID"));
    m_nombre = PosicionCampo(ZCIdentificadorPrimario("NAME"));
    // A second pass, since a parent may stand behind its child and is found only when all
    // positions are known.
    for (int i = 0; i < n; ++i) {
        QVector<int>& padres = m_campos[i].ascendientes;
        // Climbs from parent to parent and puts each one in front, so the topmost comes first and
        // the direct parent last. C under B under A gets A, B.
        for (int padre = i;;) {
            padre = PosicionCampo(GetIDCampoPadre(::GetCampo(m_tabla, padre)));
            // Ends at the top, and also when the parents form a circle, which would otherwise
            // never end.
            if (padre < 0 || padre == i || padres.contains(padre))
                break;
            padres.prepend(padre);
        }
    }
}

void ZCDisenoTabla::PonIndices()
{
    const int n = ::NumeroIndices(m_tabla);
    m_indices.resize(n);
    for (int k = 0; k < n; ++k) {
        const ZCMapObjeto* o = ::GetIndice(m_tabla, k);
        ZCDisenoIndice& indice = m_indices[k];
        indice.id = o->GetIdentificador();
        indice.tipo = ::GetTipoIndice(o);
        indice.condicion = GetCondicionParaIndexar(o);
        indice.listaNegra = GetListaNegra(o);
        for (int p = 0; p < NumeroPartesIndice(o); ++p) {
            const ZCMapObjeto* parte = GetParteIndice(o, p);
            // Negative when the part names no field of this table; CreaParte then gets null and
            // Depende skips it.
            const int campo = PosicionCampo(GetCampoParte(parte));
            indice.partes.append(CreaParte(
                {GetModoParteIndice(parte), EMIConversionParteIndice(parte->Propiedad<qint8>(ParteIndice_Conversion)),
                 GetLongitudPorcionParte(parte), GetDecimalesParteIndice(parte), GetSignoParteIndice(parte),
                 GetFormulaParte(parte), campo >= 0 ? ::GetCampo(m_tabla, campo) : nullptr},
                indice.EsDePalabras()));
            indice.partes.last().campo = campo;
        }
        Remata(indice, GetNumeroClavesIndice(o), false);
    }
    // PonDependientes asks for this index, as links to the records of a plural follow its key.
    m_indiceCodigo = PosicionIndice(ZCIdentificadorPrimario("ID"));
}

// Notes that the field lector has to react in the given way when leido changes. Unknown fields and
// a field that reads itself are left out.
void ZCDisenoTabla::Depende(int lector, int leido, int efecto)
{
    if (leido < 0 || leido == lector)
        return;
    QVector<Dependiente>& dependientes = m_campos[leido].dependientes;
    // Looking at the last entry is enough to avoid duplicates, because PonDependientes goes
    // through the readers one after another. If field 7 reads field 2 in its formula and in its
    // initial content, field 2 gets one entry for 7 with both effects.
    if (dependientes.isEmpty() || dependientes.constLast().campo != lector)
        dependientes.append({lector, efecto});
    else
        dependientes.last().efectos |= efecto;
}

void ZCDisenoTabla::Depende(int lector, const ZCFormula& formula, int efecto)
{
    if (formula.isEmpty())
        return;
    for (const ZCIdentificadorPrimario& campo : formula.GetCampos())
        Depende(lector, PosicionCampo(campo), efecto);
}

// Turns round what the definitions say: they name the fields that each one reads, while a change
// needs to know who reads it.
void ZCDisenoTabla::PonDependientes()
{
    for (int j = 0; j < m_campos.size(); ++j) {
        // A copy, as Depende writes into the same list of fields while this one is being read.
        const Campo campo = m_campos.at(j);
        if (campo.EsFormula())
            Depende(j, campo.formula, avisa);
        Depende(j, campo.contenidoInicial, calculaContenido);
        // Only a real indirect link has a key to work out again; the virtual one and the singular
        // by index are merely told.
        const int efecto = campo.enlace == cpIndirectoReal ? calculaClave : avisa;
        switch (campo.enlace) {
        case cpMaestro:
            // The last ascendant is the direct parent, so a change higher up reaches this link
            // only through the links between.
            if (!campo.ascendientes.isEmpty())
                Depende(j, campo.ascendientes.constLast(), limpia);
            break;
        case cpIndirectoReal:
        case cpIndirectoVirtual:
        case cpSingularPorIndice:
            for (const ZCFormula& formula : campo.resolucion)
                Depende(j, formula, efecto);
            break;
        default: break;
        }
        if (campo.enlace == cpMaestroExtension || campo.enlace == cpSingularPorPosicion ||
            campo.enlace == cpSingularPorIndice)
            Depende(j, m_codigo, avisa);
        // The records of a plural follow whatever the key of the code is made of, and a sibling that of its index.
        const bool hermano = campo.enlace == cpHermanoContiguo;
        // An extension gets as far as this with the index of the code, but the next check drops
        // it: it follows the code alone.
        const ZCDisenoIndice* indice = BuscaIndice(hermano ? PosicionIndice(campo.indice) : m_indiceCodigo);
        if (!indice || (!hermano && campo.enlace != cpSingularPorPosicion && campo.enlace != cpSingularPorIndice))
            continue;
        // The fields of the condition count as well, since they decide whether a record is in the
        // index at all.
        Depende(j, indice->condicion, avisa);
        for (const ZCDisenoParte& parte : indice->partes) {
            Depende(j, parte.campo, avisa);
            Depende(j, parte.formula, avisa);
        }
    }
}
