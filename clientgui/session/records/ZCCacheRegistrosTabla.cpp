/*
 * Keeps records of one table, and contents of its object fields, so that they need not be asked
 * for again. A record stands either as a block with its unique keys behind it, found by number or
 * key, or as a passing copy found by number only; numbers known to have no record are kept, too.
 * Answers to requests come in through a Respuesta, which drops those overtaken by a later change.
 * One lock guards it all: public methods take it, and the private helpers that touch the maps
 * expect it to be held.
 */
#include "clientgui/session/records/ZCCacheRegistrosTabla.h"

#include "core/kinds/Indice.h"
#include "core/records/ZCRegistro.h"

#include <algorithm>
#include <cstring>

namespace {

constexpr int maximoObjeto = 32 << 20;
constexpr int extraRegistro = 36, extraObjeto = 17; ///< what an entry is taken to need besides its bytes
constexpr int extraDePaso = 84;                     ///< what it really needs
// Passing copies of all tables share this limit.
constexpr qint64 maximoDePaso = 96 << 20;

uint HuellaClave(const char* clave, int longitud) { return qHashBits(clave, size_t(longitud)); }

/// Calls `f` for that many keys of a map, from the cursor on and then from the beginning.
template<class Clave, class Valor>
QList<Clave> Siguientes(const QMap<Clave, Valor>& mapa, const Clave& cursor, int cuantos)
{
    // `cuantos` is cut to the size of the map, so no key comes twice and an empty map ends the
    // loop at once. With keys 3, 7 and 9, cursor 7 and two wanted, it gives 7 and 9; if 7 is gone,
    // 9 and 3. The list is a copy, so callers may remove entries while they go through it.
    QList<Clave> claves;
    cuantos = qMin(cuantos, mapa.size());
    for (auto i = mapa.lowerBound(cursor); claves.size() < cuantos; ++i) {
        if (i == mapa.cend())
            i = mapa.cbegin();
        claves << i.key();
    }
    return claves;
}

} // namespace

// Requests under way

ZCCacheRegistrosTabla::Respuesta::Respuesta(ZCCacheRegistrosTabla* cache) : m_cache(cache)
{
    if (!m_cache)
        return;
    Cerrojo cerrojo(m_cache->m_cerrojo);
    ++m_cache->m_enCurso;
    // The step at which the request begins. The object has to exist before the question is sent,
    // or a change in between would go unnoticed.
    m_desde = m_cache->m_paso;
}

ZCCacheRegistrosTabla::Respuesta::~Respuesta()
{
    if (!m_cache)
        return;
    Cerrojo cerrojo(m_cache->m_cerrojo);
    // With no request left, nobody will compare with these steps again, and the list would only
    // grow.
    if (!--m_cache->m_enCurso)
        m_cache->m_tocados.clear();
}

void ZCCacheRegistrosTabla::Respuesta::Leido(ZCRegistro& registro)
{
    if (!m_cache)
        return;
    const QByteArray bloque = m_cache->Bloque(registro);
    Cerrojo cerrojo(m_cache->m_cerrojo);
    // If the record was changed while the request was under way, the answer may be older than the
    // change and is dropped.
    if (!m_cache->Tocado(registro.GetDir(), m_desde))
        m_cache->Pon(registro.GetDir(), bloque);
}

void ZCCacheRegistrosTabla::Respuesta::LeidoDePaso(const ZCRegistro& registro)
{
    if (!m_cache)
        return;
    const zdir n = registro.GetDir();
    Cerrojo cerrojo(m_cache->m_cerrojo);
    // A full entry is worth more than a passing one and stays. A passing copy that is only
    // replaced needs no new room.
    if (m_cache->Tocado(n, m_desde) || m_cache->m_registros.contains(n) ||
        (!m_cache->m_dePaso.contains(n) && !m_cache->CabenDePaso(1)))
        return;
    // Takes the old copy off the shared count before the new one is added.
    m_cache->Quita(n);
    m_cache->m_dePaso.insert(n, registro.GetBuffer());
    ocupadoDePaso += m_cache->m_bytesDePaso;
}

void ZCCacheRegistrosTabla::Respuesta::NoExiste(zdir n)
{
    if (!m_cache)
        return;
    Cerrojo cerrojo(m_cache->m_cerrojo);
    if (m_cache->Tocado(n, m_desde))
        return;
    m_cache->Quita(n);
    m_cache->m_libres.insert(n);
}

void ZCCacheRegistrosTabla::Respuesta::Escrito(ZCRegistro& registro)
{
    if (!m_cache)
        return;
    const zdir n = registro.GetDir();
    const QByteArray bloque = m_cache->Bloque(registro);
    Cerrojo cerrojo(m_cache->m_cerrojo);
    // Of two writes at the same time nobody knows here which one came last.
    if (m_cache->Tocado(n, m_desde))
        m_cache->Quita(n);
    else
        m_cache->Pon(n, bloque);
    // Comes after the check, or this write would take its own mark for somebody else's. If two
    // writes both begin at step 7, the first stores its block and marks 8; the second finds 8 > 7
    // and removes the block, so the next reader has to ask again.
    m_cache->Toca(n);
}

void ZCCacheRegistrosTabla::Toca(zdir n)
{
    ++m_paso;
    // Changes need noting only while requests run: one that begins later starts from the new step
    // anyway.
    if (m_enCurso)
        m_tocados[n] = m_paso;
}

bool ZCCacheRegistrosTabla::Tocado(zdir n, quint64 desde) const
{
    // Emptying the cache counts as a change of every record. A number without a mark gives 0,
    // which is never greater than `desde`.
    return m_vaciado > desde || m_tocados.value(n) > desde;
}

// Records

std::atomic<qint64> ZCCacheRegistrosTabla::ocupadoDePaso{0};

ZCCacheRegistrosTabla::ZCCacheRegistrosTabla(const ZCMapObjeto* tabla)
    : m_diseno(ZCDisenoTabla::De(tabla)), m_bytesPorRegistro(m_diseno->Longitud() + extraRegistro),
      m_bytesDePaso(m_diseno->Longitud() + extraDePaso)
{
    // Behind the record each unique key takes one byte that says whether it is there, and then its
    // own bytes. With a record of 100 bytes and keys of 10 and 4, the marks are at 100 and 111,
    // the keys at 101 and 112, and the block has 116 bytes. The estimate for such an entry is 136
    // + 46 + 40 = 222.
    int lugar = m_diseno->Longitud();
    for (int k = 0; k < m_diseno->NumeroIndices(); ++k) {
        const ZCDisenoIndice& indice = *m_diseno->BuscaIndice(k);
        if (indice.tipo != tiClaveUnica)
            continue;
        m_indices[indice.id] = {k, lugar + 1, indice.longitud, {}};
        lugar += 1 + indice.longitud;
        m_bytesPorRegistro += indice.longitud + extraRegistro;
    }
}

// The count of passing copies is shared by all tables, so this one has to give back its part.
ZCCacheRegistrosTabla::~ZCCacheRegistrosTabla() { OlvidaDePaso(); }

/// Outside the lock: keys may take a formula.
QByteArray ZCCacheRegistrosTabla::Bloque(ZCRegistro& registro) const
{
    int longitud = m_diseno->Longitud();
    for (const Indice& indice : m_indices)
        longitud += 1 + indice.longitud;
    QByteArray bloque = registro.GetBuffer();
    bloque.reserve(longitud);
    // Zeros leave every key marked as missing until the loop below fills it in.
    bloque.append(longitud - bloque.size(), '\0');
    for (const Indice& indice : m_indices) {
        // A record outside the condition of the index, or whose keys cannot be calculated, keeps
        // the mark 0 and is not found by that key.
        if (!registro.CumpleCondicionParaIndexar(indice.k, false) || !registro.CalcularClaves(indice.k))
            continue;
        bloque[indice.lugar - 1] = 1;
        std::memcpy(bloque.data() + indice.lugar, registro.GetKeydirArray(indice.k)->at(0), size_t(indice.longitud));
    }
    return bloque;
}

void ZCCacheRegistrosTabla::Pon(zdir n, const QByteArray& bloque)
{
    // First the old block goes, while its keys can still be read from it; otherwise they would go
    // on leading to this number. A passing copy or a mark as free goes with it.
    Quita(n);
    m_registros.insert(n, bloque);
    for (Indice& indice : m_indices)
        if (bloque.at(indice.lugar - 1))
            indice.numeros.insert(HuellaClave(bloque.constData() + indice.lugar, indice.longitud), n);
}

// True only if bytes of the record were here; a mark as free is removed without counting.
bool ZCCacheRegistrosTabla::Quita(zdir n)
{
    m_libres.remove(n);
    // Passing copies have no keys to remove. Returning here is enough because no number has both
    // kinds: LeidoDePaso refuses one that has a block, and Pon removes the copy.
    if (m_dePaso.remove(n)) {
        ocupadoDePaso -= m_bytesDePaso;
        return true;
    }
    const QByteArray bloque = m_registros.take(n);
    if (bloque.isNull())
        return false;
    // Removes this number only; other records whose keys have the same hash stay.
    for (Indice& indice : m_indices)
        if (bloque.at(indice.lugar - 1))
            indice.numeros.remove(HuellaClave(bloque.constData() + indice.lugar, indice.longitud), n);
    return true;
}

/// The record, and maybe its keys behind it.
QByteArray ZCCacheRegistrosTabla::Bytes(zdir n) const
{
    const auto registro = m_registros.constFind(n);
    return registro != m_registros.cend() ? *registro : m_dePaso.value(n);
}

void ZCCacheRegistrosTabla::Copia(zdir n, const QByteArray& bloque, ZCRegistro& registro) const
{
    registro.Init(false);
    registro.SetDir(n);
    // Only the bytes of the record itself go out, without the keys behind them.
    registro.SetBuffer(bloque.left(m_diseno->Longitud()));
}

zdir ZCCacheRegistrosTabla::Busca(const ZCIdentificadorPrimario& id, const QByteArray& clave) const
{
    // 0 stands for not found. The key must have the full length of the index, since that many
    // bytes are compared.
    const auto indice = m_indices.constFind(id);
    if (indice == m_indices.cend() || clave.size() != indice->longitud)
        return 0;
    const uint huella = HuellaClave(clave.constData(), clave.size());
    // The newest comes first, should an old copy have the same key.
    for (auto i = indice->numeros.constFind(huella); i != indice->numeros.cend() && i.key() == huella; ++i)
        if (!std::memcmp(m_registros.value(i.value()).constData() + indice->lugar, clave.constData(),
                         size_t(clave.size())))
            return i.value();
    return 0;
}

void ZCCacheRegistrosTabla::AddRegistro(ZCRegistro& registro)
{
    const QByteArray bloque = Bloque(registro);
    Cerrojo cerrojo(m_cerrojo);
    Pon(registro.GetDir(), bloque);
    // Requests already under way may still bring the state before this one; the mark makes them
    // drop it.
    Toca(registro.GetDir());
}

bool ZCCacheRegistrosTabla::RemoveRegistro(zdir n)
{
    Cerrojo cerrojo(m_cerrojo);
    // Marked even if nothing is stored here, because an answer on its way could bring the removed
    // record back.
    Toca(n);
    return Quita(n);
}

bool ZCCacheRegistrosTabla::GetRegistro(zdir n, ZCRegistro& registro) const
{
    QByteArray bloque;
    {
        // Under the lock only a reference to the shared bytes is taken; the record is filled
        // afterwards, without holding up other threads.
        Cerrojo cerrojo(m_cerrojo);
        bloque = Bytes(n);
    }
    if (bloque.isNull())
        registro.Init(true);
    else
        Copia(n, bloque, registro);
    return !bloque.isNull();
}

bool ZCCacheRegistrosTabla::GetRegistro(const ZCIdentificadorPrimario& indice, const QByteArray& clave,
                                        ZCRegistro& registro) const
{
    zdir n;
    QByteArray bloque;
    {
        Cerrojo cerrojo(m_cerrojo);
        n = Busca(indice, clave);
        bloque = m_registros.value(n);
    }
    // If the key is not found, `registro` stays as it was, whereas the search by number
    // initialises it.
    if (n)
        Copia(n, bloque, registro);
    return n;
}

QVector<QByteArray> ZCCacheRegistrosTabla::GetBytes(const QVector<quint32>& numeros, QVector<quint32>& faltan) const
{
    QVector<QByteArray> todos;
    todos.reserve(numeros.size());
    Cerrojo cerrojo(m_cerrojo);
    for (const quint32 n : numeros) {
        // The result has one entry for each number, in the same order, and a null one where there
        // are no bytes. Such a number goes to `faltan` only if it is not known to be free, so
        // nobody asks for it in vain.
        todos.append(Bytes(n).left(m_diseno->Longitud()));
        if (todos.last().isNull() && !m_libres.contains(n))
            faltan.append(n);
    }
    return todos;
}

zdir ZCCacheRegistrosTabla::BuscaClave(const ZCIdentificadorPrimario& indice, const QByteArray& clave) const
{
    Cerrojo cerrojo(m_cerrojo);
    return Busca(indice, clave);
}

void ZCCacheRegistrosTabla::AddRegistroLibre(zdir n)
{
    Cerrojo cerrojo(m_cerrojo);
    m_libres.insert(n);
}

bool ZCCacheRegistrosTabla::EsRegistroLibre(zdir n) const
{
    Cerrojo cerrojo(m_cerrojo);
    return m_libres.contains(n);
}

bool ZCCacheRegistrosTabla::Conoce(zdir n) const
{
    Cerrojo cerrojo(m_cerrojo);
    return m_registros.contains(n) || m_dePaso.contains(n) || m_libres.contains(n);
}

unsigned int ZCCacheRegistrosTabla::GetNumeroRegistros() const
{
    Cerrojo cerrojo(m_cerrojo);
    return unsigned(m_registros.size() + m_dePaso.size());
}

void ZCCacheRegistrosTabla::RemoveAllRegistros()
{
    Cerrojo cerrojo(m_cerrojo);
    Vacia();
}

quint64 ZCCacheRegistrosTabla::GetVaciado() const
{
    Cerrojo cerrojo(m_cerrojo);
    return m_vaciado;
}

void ZCCacheRegistrosTabla::Vacia()
{
    // The new step is greater than the start of any request under way, so all their answers will
    // be dropped.
    m_vaciado = ++m_paso;
    m_registros.clear();
    VaciaDePaso();
    for (Indice& indice : m_indices)
        indice.numeros.clear();
    m_libres.clear();
}

void ZCCacheRegistrosTabla::RemoveAlgunosRegistros(int cuantos)
{
    Cerrojo cerrojo(m_cerrojo);
    // Passing copies go first, and all at once; while there are any, the full entries are spared.
    if (!m_dePaso.isEmpty())
        return VaciaDePaso();
    if (cuantos >= m_registros.size())
        return Vacia();
    // The cursor remembers where the last round ended, so each round goes on from there and not
    // always with the lowest numbers. No change is marked: what is removed here was still valid.
    for (const zdir n : Siguientes(m_registros, m_cursor, cuantos)) {
        Quita(n);
        m_cursor = n;
    }
}

bool ZCCacheRegistrosTabla::CabenDePaso(int cuantos) const
{
    // Records of 940 bytes count 1024 each, so 98304 of them fit, over all tables together.
    return ocupadoDePaso + qint64(cuantos) * m_bytesDePaso <= maximoDePaso;
}

void ZCCacheRegistrosTabla::OlvidaDePaso()
{
    Cerrojo cerrojo(m_cerrojo);
    VaciaDePaso();
}

void ZCCacheRegistrosTabla::VaciaDePaso()
{
    // The count goes by the size of the map and has to be corrected before the map is emptied.
    ocupadoDePaso -= qint64(m_bytesDePaso) * m_dePaso.size();
    m_dePaso = {};
}

// Contents of object fields

void ZCCacheRegistrosTabla::PonObjeto(const QString& clave, const ZCCampoObjeto& objeto)
{
    // Replacing goes through removal, so the bytes of the old content do not stay in the sum.
    QuitaObjeto(clave);
    m_objetos.insert(clave, objeto);
    m_bytesObjetos += objeto.GetContenido().size() + extraObjeto;
}

bool ZCCacheRegistrosTabla::QuitaObjeto(const QString& clave)
{
    const auto i = m_objetos.find(clave);
    if (i == m_objetos.end())
        return false;
    m_bytesObjetos -= i->GetContenido().size() + extraObjeto;
    m_objetos.erase(i);
    return true;
}

void ZCCacheRegistrosTabla::AddCampoObjeto(const QString& clave, const ZCCampoObjeto& objeto)
{
    // Contents over 32 MiB are not taken this way; InsertNewCampoObjeto itself has no limit.
    if (objeto.GetContenido().size() <= maximoObjeto)
        InsertNewCampoObjeto(clave, objeto);
}

void ZCCacheRegistrosTabla::InsertNewCampoObjeto(const QString& clave, const ZCCampoObjeto& objeto)
{
    Cerrojo cerrojo(m_cerrojo);
    PonObjeto(clave, objeto);
}

bool ZCCacheRegistrosTabla::GetCampoObjeto(const QString& clave, ZCCampoObjeto& objeto) const
{
    Cerrojo cerrojo(m_cerrojo);
    const auto i = m_objetos.constFind(clave);
    if (i != m_objetos.cend())
        objeto = *i;
    return i != m_objetos.cend();
}

bool ZCCacheRegistrosTabla::ContieneCampoObjeto(const QString& clave) const
{
    Cerrojo cerrojo(m_cerrojo);
    return m_objetos.contains(clave);
}

unsigned int ZCCacheRegistrosTabla::GetNumeroCampoObjetos() const
{
    Cerrojo cerrojo(m_cerrojo);
    return unsigned(m_objetos.size());
}

bool ZCCacheRegistrosTabla::RemoveCampoObjeto(const QString& clave)
{
    Cerrojo cerrojo(m_cerrojo);
    return QuitaObjeto(clave);
}

void ZCCacheRegistrosTabla::RemoveAllCampoObjetos()
{
    Cerrojo cerrojo(m_cerrojo);
    m_objetos.clear();
    m_bytesObjetos = 0;
}

void ZCCacheRegistrosTabla::RemoveAlgunCampoObjeto()
{
    Cerrojo cerrojo(m_cerrojo);
    if (m_objetos.isEmpty())
        return;
    // One in a hundred and one more: 3 out of 250, and at least one, so that repeated calls always
    // free something.
    for (const QString& clave : Siguientes(m_objetos, m_cursorObjetos, m_objetos.size() / 100 + 1)) {
        QuitaObjeto(clave);
        m_cursorObjetos = clave;
    }
}

// The whole

void ZCCacheRegistrosTabla::RemoveAll()
{
    // Each half takes the lock for itself; in between, another thread can find the records gone
    // and the contents still there.
    RemoveAllRegistros();
    RemoveAllCampoObjetos();
}

bool ZCCacheRegistrosTabla::PuedeEnvejecer() const
{
    Cerrojo cerrojo(m_cerrojo);
    // Numbers known to be free count as well, since a record may get such a number later. Contents
    // of object fields do not.
    return !m_registros.isEmpty() || !m_dePaso.isEmpty() || !m_libres.isEmpty();
}

qint64 ZCCacheRegistrosTabla::GetSizeMemoriaAreaRegistros() const
{
    Cerrojo cerrojo(m_cerrojo);
    // An estimate from the number of entries and a fixed size for each kind; the numbers known to
    // be free are not in it.
    return qint64(m_bytesPorRegistro) * m_registros.size() + qint64(m_bytesDePaso) * m_dePaso.size();
}

qint64 ZCCacheRegistrosTabla::GetSizeMemoriaAreaObjetos() const
{
    Cerrojo cerrojo(m_cerrojo);
    return m_bytesObjetos;
}
