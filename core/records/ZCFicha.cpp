/*
 * Holds a record while it is being worked on and brings dependent fields up to date after a write.
 * SetCampo stores a value through Escribe, then OnChangeCampo passes the position to Sigue, which
 * either queues it for CambiaJuntos or starts Propaga. Propaga finds in the shared table layout
 * what the change reaches and calls Aplica for those fields, readers behind what they read unless
 * they form a cycle. m_propagando keeps the writes of such a pass from starting another, and
 * m_calculados tells computed initial contents from values given by hand. CrearRegistro or
 * SetRegistroExterno has to come first.
 */
#include "core/records/ZCFicha.h"

#include "core/formula/ResultadoFormula.h"
#include "core/formula/RutaFormula.h"
#include "core/formula/ZCCalculador.h"
#include "core/records/ValorCampo.h"

#include <QLocale>
#include <QScopedValueRollback>

#include <algorithm>
#include <utility>

using Campo = ZCDisenoTabla::Campo;

ZCFicha::ZCFicha() = default;

// Copies the record in use, so the copy of one that works on an outside record owns its own. The
// evaluator is left out and made on demand; a running pass or CambiaJuntos does not carry over.
ZCFicha::ZCFicha(const ZCFicha& otra)
    : ZCObjeto(otra), m_propaga(otra.m_propaga), m_limpia(otra.m_limpia), m_calculados(otra.m_calculados),
      m_calculadosEn(otra.m_calculadosEn)
{
    if (const ZCRegistro* registro = otra.GetRegistro())
        m_propio = std::make_unique<ZCRegistro>(*registro);
}

// Defined where ZCCalculador is a complete type, which its unique_ptr needs to delete it.
ZCFicha::~ZCFicha() = default;

void ZCFicha::CrearRegistro(const ZCMapObjeto* tabla)
{
    OlvidaCalculador();
    m_maestros.clear();
    // While this is set, GetRegistro answers it and the new record would stay hidden.
    m_externo = nullptr;
    m_propio = std::make_unique<ZCRegistro>(tabla);
}

// The outside record is not owned and must live as long as it is in use here. The own record and
// the masters are kept.
void ZCFicha::SetRegistroExterno(ZCRegistro* registro)
{
    OlvidaCalculador();
    // Marks are checked by record number alone, and two records can have the same number, so old
    // marks could pass for those of the new record.
    m_calculados.clear();
    m_externo = registro;
}

// Null if CrearCalculador does not call SetCalculador.
ZCCalculador* ZCFicha::GetCalculador()
{
    if (!m_calculador)
        CrearCalculador();
    return m_calculador.get();
}

void ZCFicha::SetCalculador(ZCCalculador* calculador) { m_calculador.reset(calculador); }
void ZCFicha::OlvidaCalculador() { m_calculador.reset(); }

// Null covers both a missing record and a bad position, so callers that get a field may use
// GetRegistro() without another check.
const Campo* ZCFicha::BuscaCampo(int i) const
{
    return GetRegistro() ? GetRegistro()->GetDiseno().BuscaCampo(i) : nullptr;
}

int ZCFicha::PosicionCampo(const ZCIdentificadorPrimario& id) const
{
    return GetRegistro() ? GetRegistro()->GetDiseno().PosicionCampo(id) : -1;
}

void ZCFicha::Init()
{
    if (ZCRegistro* registro = GetRegistro())
        registro->Init(true);
    m_calculados.clear();
    // An outside master loses only its mark; its contents are left alone.
    for (auto& [campo, maestro] : m_maestros) {
        maestro.tecleada = false;
        if (maestro.propia)
            maestro.propia->Init();
    }
}

void ZCFicha::InitContenidos()
{
    Init();
    CalculaContenidos(true);
}

// Nothing is propagated, since the dependent fields come along with the copied record. It writes
// into the outside record when one is in use, and leaves the masters as they were.
void ZCFicha::CopyFrom(const ZCFicha* otra)
{
    if (!otra || otra == this || !GetRegistro() || otra->GetTabla() != GetTabla())
        return;
    *GetRegistro() = *otra->GetRegistro();
    m_calculados = otra->m_calculados;
    m_calculadosEn = otra->m_calculadosEn;
}

bool ZCFicha::EsTuTabla(const ZCIdentificadorRef& tabla) const
{
    return GetTabla() && GetTabla()->GetFullID() == tabla;
}

// Changes

void ZCFicha::Escribe(int i, const ZCDato& valor)
{
    const Campo* campo = BuscaCampo(i);
    if (!campo)
        return;
    if (campo->tipo != tcObjeto) {
        GetRegistro()->SetCampo(i, valor);
        return;
    }
    const QString texto = TextoDeValor(valor);
    // Pictures and binaries take no text, but an empty one empties them.
    if ((campo->objeto == coDibujo || campo->objeto == coBinario) && !texto.isEmpty())
        return;
    GetRegistro()->AbreCampoObjeto(campo->id)->SetTexto(texto);
}

void ZCFicha::SetCampo(int i, const QString& valor) { SetCampo(i, ZCDato(valor)); }
void ZCFicha::SetCampo(int i, const QDateTime& valor) { SetCampo(i, ZCDato(valor)); }

void ZCFicha::SetCampo(int i, const ZCDato& valor)
{
    Escribe(i, valor);
    OnChangeCampo(i);
}

void ZCFicha::SetCampo(int i, const QVariant& valor)
{
    // An image needs its own overload, as ZCDato goes the way of text; an invalid variant is
    // written as an empty text.
    if (valor.userType() == QMetaType::QImage)
        SetCampo(i, valor.value<QImage>());
    else
        SetCampo(i, valor.isValid() ? ZCDato(valor) : ZCDato(QString()));
}

void ZCFicha::SetCampo(int i, const QImage& valor)
{
    const Campo* campo = BuscaCampo(i);
    if (!campo || campo->tipo != tcObjeto || campo->objeto != coDibujo)
        return;
    GetRegistro()->AbreCampoObjeto(campo->id)->SetImage(valor);
    OnChangeCampo(i);
}

// Both ends must be object fields of the same kind, picture or binary. When the path leads nowhere
// or nothing is loaded, the field receives an empty object and the answer is still true.
bool ZCFicha::CopiaContenido(int i, const ZCFormula& formula, ZCFicha& origen)
{
    const Campo* campo = BuscaCampo(i);
    if (!campo || campo->tipo != tcObjeto || (campo->objeto != coDibujo && campo->objeto != coBinario) ||
        (formula.GetTipo() != ZCFormula::campo && formula.GetTipo() != ZCFormula::ruta))
        return false;
    const QString ruta = formula.GetTextoCompacto().mid(1);
    const ZCMapObjeto* suyo = ResuelveRuta(origen.GetTabla(), ruta).campo;
    if (!suyo || GetTipoCampo(suyo) != tcObjeto || GetTipoCampoObjeto(suyo) != campo->objeto)
        return false;
    ZCCampoObjeto contenido(campo->objeto);
    ZCIdentificadorPrimario id;
    const ZCFicha* ficha = origen.LoadCampoObjeto(ruta, id);
    if (const ZCCampoObjeto* cargado = ficha ? ficha->GetRegistro()->GetCampoObjeto(id) : nullptr)
        contenido = *cargado;
    // Set after the assignment, so that the mark is on what gets stored, whether loaded or empty.
    contenido.SetModified();
    *GetRegistro()->AbreCampoObjeto(campo->id) = contenido;
    OnChangeCampo(i);
    return true;
}

void ZCFicha::OnChangeCampo(int i)
{
    if (BuscaCampo(i))
        Sigue({i});
}

void ZCFicha::Sigue(const QVector<int>& cambiados)
{
    if (!m_propagando && !cambiados.isEmpty()) {
        // Another record has been read since the marks were made, so they say nothing about this
        // one.
        if (std::exchange(m_calculadosEn, GetRegistro()->GetDir()) != GetRegistro()->GetDir())
            m_calculados.clear();
        for (const int i : cambiados) {
            if (m_calculandoContenidos)
                m_calculados.insert(i);
            else
                m_calculados.remove(i);
        }
    }
    // The marks above are kept up even when propagation is off; only the carrying on is skipped.
    if (!m_propaga || m_propagando || cambiados.isEmpty())
        return;
    if (m_juntos)
        *m_juntos += cambiados;
    else
        Propaga(cambiados);
}

// Calls may be nested: the inner one restores m_juntos first, so its Sigue adds to the outer list
// and only the outermost starts a pass. If escribe throws, the list is dropped and nothing is
// carried on.
void ZCFicha::CambiaJuntos(const std::function<void()>& escribe)
{
    QVector<int> cambiados;
    {
        const QScopedValueRollback<QVector<int>*> juntos(m_juntos, &cambiados);
        escribe();
    }
    Sigue(cambiados);
}

void ZCFicha::Propaga(const QVector<int>& cambiados)
{
    // Holding the pointer keeps the layout alive for the whole pass.
    const ZCDisenoTabla::Puntero diseno = GetRegistro()->GetPunteroDiseno();
    bool llevanAOtra = false;      // links below a parent that has changed
    bool hayEnlacesDebajo = false; // of which somebody has chosen the records
    QSet<int> quedan;
    // While initial contents are computed in their order, a change reaches only those that have been.
    const auto efectosDe = [&](int leido, const ZCDisenoTabla::Dependiente& d) {
        int efectos = d.efectos;
        // Without m_limpia a filled link below a changed parent keeps its record. The first search
        // only notes that it exists; the second also goes through it, as avisa, to reach its
        // readers.
        if (!m_limpia && efectos & ZCDisenoTabla::limpia) {
            efectos &= ~ZCDisenoTabla::limpia;
            if (!GetRegistro()->IsEmpty(d.campo)) {
                hayEnlacesDebajo = true;
                efectos |= llevanAOtra ? ZCDisenoTabla::avisa : 0;
            }
        }
        if ((m_calculandoContenidos && d.campo > leido) || quedan.contains(d.campo))
            efectos &= ~ZCDisenoTabla::calculaContenido;
        return efectos;
    };
    // All that the change reaches, and how many of those each field waits for.
    struct Alcanzado
    {
        int efectos = 0;
        int espera = 0;
    };
    std::map<int, Alcanzado> alcanzados;
    const auto alcanza = [&] {
        QVector<int> pendientes = cambiados;
        for (int n = 0; n < pendientes.size(); ++n) {
            for (const auto& d : diseno->GetCampo(pendientes.at(n)).dependientes) {
                // Fields just written get no effects, so a pass never overwrites the values that
                // started it.
                const int efectos = cambiados.contains(d.campo) ? 0 : efectosDe(pendientes.at(n), d);
                if (!efectos)
                    continue;
                const auto [alcanzado, nuevo] = alcanzados.insert({d.campo, {}});
                alcanzado->second.efectos |= efectos;
                // Only reached fields are waited for, as the written ones are ready. If B reads A,
                // and C reads A and B, a change of A leaves B waiting for 0 and C for 1, so B goes
                // first.
                if (n >= cambiados.size())
                    ++alcanzado->second.espera;
                if (nuevo)
                    pendientes.append(d.campo);
            }
        }
    };
    alcanza();
    if (hayEnlacesDebajo) { // what has been given, here or before, and follows only their records, stays
        // This needs the first search complete. Say a name's initial content reads only such a
        // link: typed by hand, it enters quedan and stays; if marked in m_calculados, the second
        // search has it computed anew.
        for (int i = 0; i < diseno->NumeroCampos(); ++i)
            if (!alcanzados.count(i) && !m_calculados.contains(i))
                quedan.insert(i);
        llevanAOtra = true;
        alcanzados.clear();
        alcanza();
    }
    // The field itself and all waiting fields that read it, directly or through others.
    const auto lectoresDe = [&](int leido) {
        QVector<int> lectores{leido};
        for (int n = 0; n < lectores.size(); ++n)
            for (const auto& d : diseno->GetCampo(lectores.at(n)).dependientes)
                if (alcanzados.count(d.campo) && !lectores.contains(d.campo) && efectosDe(lectores.at(n), d))
                    lectores.append(d.campo);
        return lectores;
    };
    // All that are left wait: the first of those that read each other, and nothing else that is left.
    const auto primeroDeUnCiclo = [&] {
        std::map<int, QVector<int>> lectores;
        for (const auto& a : alcanzados)
            lectores[a.first] = lectoresDe(a.first);
        // Picks a field that is read by all the waiting fields it depends on. If B and C read each
        // other and D reads C, D is refused because B reaches D but D does not reach B; B or C is
        // taken, whichever comes first in the table.
        return std::find_if(alcanzados.begin(), alcanzados.end(), [&lectores](const auto& a) {
            return std::all_of(lectores.begin(), lectores.end(), [&](const auto& otro) {
                return !otro.second.contains(a.first) || lectores[a.first].contains(otro.first);
            });
        });
    };
    // Each once, after the fields that it reads; where they read each other, in the order of the table.
    QScopedValueRollback<bool> propagando(m_propagando, true);
    while (!alcanzados.empty()) {
        auto siguiente =
            std::find_if(alcanzados.begin(), alcanzados.end(), [](const auto& a) { return !a.second.espera; });
        if (siguiente == alcanzados.end())
            siguiente = primeroDeUnCiclo();
        const int i = siguiente->first;
        const int efectos = siguiente->second.efectos;
        // Removed before it is applied, so each field is written once even within a cycle.
        alcanzados.erase(siguiente);
        for (const auto& d : diseno->GetCampo(i).dependientes) {
            const auto lector = alcanzados.find(d.campo);
            // Uses the same test as the count did, or a reader could wait for ever or go too
            // early.
            if (lector != alcanzados.end() && efectosDe(i, d))
                --lector->second.espera;
        }
        Aplica(i, efectos);
    }
}

/// Whether a link's initial content means a record below any parent. What it takes from another link, or has fixed
/// together with that of the parent, means one below that parent, as the province and the town of a customer.
static bool ValeBajoOtroPadre(const ZCMapObjeto* tabla, const Campo& enlace, const Campo& padre)
{
    // A fixed content goes with a fixed parent, so it holds below another one only if the parent
    // has no initial content.
    if (!enlace.contenidoInicial.IntervienenCamposDistintosDe(enlace.id))
        return padre.contenidoInicial.isEmpty();
    const QVector<const ZCMapObjeto*> leidos = GetLeidos(tabla, enlace.contenidoInicial.GetCompilada());
    return std::none_of(leidos.cbegin(), leidos.cend(), [](const ZCMapObjeto* leido) {
        return leido->GetTipo() == moCampo && !GetIDCampoPadre(leido).IsEmpty();
    });
}

// The order matters: clearing comes first, so that a new key or content is not wiped. Writes go
// through Escribe, and the pass counts on m_propagando being set.
void ZCFicha::Aplica(int i, int efectos)
{
    if (efectos & ZCDisenoTabla::limpia)
        GetRegistro()->ClearCampo(i);
    if (efectos & ZCDisenoTabla::calculaClave) {
        QByteArray clave;
        // A key that cannot be computed is stored as empty, so the old one does not linger.
        if (!CalcularCampoPunteroIndirecto(i, clave))
            clave.clear();
        GetRegistro()->SetCampoFromBuffer(i, clave);
    }
    const Campo& campo = *BuscaCampo(i);
    const ZCFormula& inicial = campo.contenidoInicial;
    // ascendientes runs outermost first, so the last is the nearest parent.
    if (efectos & ZCDisenoTabla::calculaContenido ||
        (efectos & ZCDisenoTabla::limpia && !inicial.isEmpty() &&
         ValeBajoOtroPadre(GetTabla(), campo, *BuscaCampo(campo.ascendientes.constLast())))) {
        m_calculados.insert(i);
        if (!CopiaContenido(i, inicial, *this))
            Escribe(i, GetCalculador()->Calcular(inicial));
    }
}

void ZCFicha::CalculaContenidos(bool todos)
{
    if (!GetRegistro())
        return;
    if (todos)
        VaciaHoras(*GetRegistro());
    const ZCDisenoTabla::Puntero diseno = GetRegistro()->GetPunteroDiseno();
    QScopedValueRollback<bool> calculando(m_calculandoContenidos, true);
    for (int i = 0; i < diseno->NumeroCampos(); ++i) {
        const Campo& campo = diseno->GetCampo(i);
        if (!campo.contenidoInicial.isEmpty() &&
            (todos || campo.contenidoInicial.IntervienenCamposDistintosDe(campo.id)) &&
            !CopiaContenido(i, campo.contenidoInicial, *this))
            SetCampo(i, GetCalculador()->Calcular(campo.contenidoInicial));
    }
}

void ZCFicha::CalculaContenidoIncialCamposDependientes() { CalculaContenidos(false); }

// Questions

bool ZCFicha::IsEmpty(int i) const
{
    const Campo* campo = BuscaCampo(i);
    if (!campo)
        return true;
    // Computing a value changes nothing but what is kept for the next time.
    auto ficha = const_cast<ZCFicha*>(this);
    // An object that is not in memory falls through to the stored record at the end.
    if (const ZCCampoObjeto* objeto = GetRegistro()->GetCampoObjeto(campo->id))
        return objeto->IsEmpty();
    if (campo->EsFormula()) {
        ZCDato valor;
        ficha->GetCampo(i, valor);
        return valor.IsEmpty();
    }
    if (campo->enlace == cpIndirectoVirtual) {
        QByteArray clave;
        return !ficha->CalcularCampoPunteroIndirecto(i, clave);
    }
    // An extension shares the code of the record it extends, so its link is empty exactly when the
    // code is.
    if (campo->enlace == cpMaestroExtension)
        return GetRegistro()->IsEmpty(GetRegistro()->GetDiseno().GetCampoCodigo());
    return GetRegistro()->IsEmpty(i);
}

bool ZCFicha::HaCambiado(int i) const { return GetRegistro() && GetRegistro()->HaCambiadoValor(i); }

ZCDato ZCFicha::GetValorCampo(int i)
{
    ZCDato valor;
    const Campo* campo = BuscaCampo(i);
    if (campo && campo->tipo == tcTiempo && IsEmpty(i))
        valor.ResetTo(ZCDato::Tiempo);
    else
        GetCampo(i, valor);
    return valor;
}

void ZCFicha::GetCampoBuffer(int i, QByteArray& bytes)
{
    bytes.clear();
    const Campo* campo = BuscaCampo(i);
    // This kind of link stores no key, so it is computed.
    if (campo && campo->enlace == cpIndirectoVirtual)
        CalcularCampoPunteroIndirecto(i, bytes);
    else if (campo)
        GetRegistro()->GetCampoBuffer(i, bytes);
}

void ZCFicha::GetCampoBuffer(const QString& ruta, QByteArray& bytes)
{
    bytes.clear();
    ZCIdentificadorPrimario campo;
    if (ZCFicha* ficha = SigueEnlaces(ruta, campo))
        ficha->GetCampoBuffer(ficha->PosicionCampo(campo), bytes);
}

// All parts but the last are links: of three, two are followed and the third is the field. The
// answer is this record or one of the kept masters, so the caller must not delete it.
ZCFicha* ZCFicha::SigueEnlaces(const QString& ruta, ZCIdentificadorPrimario& campo)
{
    QStringList partes;
    PartirIDCampo(ruta, partes);
    ZCFicha* ficha = this;
    for (int n = 0; ficha && n + 1 < partes.size(); ++n)
        ficha = ficha->TicarMaestro(ZCIdentificadorPrimario(partes.at(n)));
    campo = ZCIdentificadorPrimario(partes.value(partes.size() - 1));
    return ficha;
}

void ZCFicha::GetCampo_DefaultLocaleFormat(int i, QString& texto)
{
    ZCDato valor;
    GetCampo(i, valor);
    if (valor.GetTipo() == ZCDato::Fecha)
        texto = QLocale().toString(valor.GetFecha(), QLocale::ShortFormat);
    else if (valor.GetTipo() == ZCDato::Tiempo)
        texto = valor.GetTiempo().toTime_t() ? QLocale().toString(valor.GetTiempo(), QLocale::ShortFormat) : QString();
    else
        GetCampo(i, texto);
}

// This and GetKeylenCodigo go through the virtual GetKeylen(int), so overriding that one changes
// all three.
int ZCFicha::GetKeylen(const ZCIdentificadorPrimario& indice) const
{
    return GetRegistro() ? GetKeylen(GetRegistro()->GetDiseno().PosicionIndice(indice)) : 0;
}

int ZCFicha::GetKeylen(int k) const { return GetRegistro() ? GetRegistro()->GetKeylenIndice(k) : 0; }

int ZCFicha::GetKeylenCodigo() const
{
    return GetRegistro() ? GetKeylen(GetRegistro()->GetDiseno().GetIndiceCodigo()) : 0;
}

// The keys are computed at every call, so the answer follows the current fields.
const char* ZCFicha::GetClaveCodigo()
{
    ZCRegistro* registro = GetRegistro();
    const int k = registro ? registro->GetDiseno().GetIndiceCodigo() : -1;
    return k >= 0 && registro->CalcularClaves(k) ? registro->GetKeydirArray(k)->at(0) : nullptr;
}
