#include "core/model/ZCMapObjeto.h"

#include "core/kinds/Campo.h"
#include "core/kinds/TablaEnlaces.h"
#include "core/model/IndiceOrigenes.h"
#include "core/model/Marcas.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/records/ZCDisenoTabla.h"
#include "core/store/AvisosRenombre.h"
#include "core/store/ZCMapEstibador.h"

#include <algorithm>

namespace {

ZCIdentificadorPrimario IdDefecto(EMITipoMapObjeto kind)
{
    QString id;
    ZCMapObjeto::GetMapInfoDefaultID(kind, id);
    return ZCIdentificadorPrimario(id);
}

/// The objects from the main one down to `objeto`, each by its text, joined by ".".
template<class F>
QString TextoSenda(const ZCMapObjeto* objeto, F texto)
{
    QStringList partes;
    for (; objeto; objeto = objeto->GetObjetoPadre())
        partes.prepend(texto(objeto));
    return partes.join(QLatin1Char('.'));
}

QString EnCaja(const QString& texto, const ZCMapCaja* caja)
{
    return caja ? texto + QLatin1Char('@') + caja->GetNombre() : texto;
}

QString TextoID(const ZCMapObjeto* objeto) { return objeto->GetIdentificador().GetTexto(); }

} // namespace

ZCMapObjeto::ZCMapObjeto(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind)
    : ZCMapObjeto(contenedor, kind, IdDefecto(kind))
{
}

ZCMapObjeto::ZCMapObjeto(ZCContenedorMapObjetos* contenedor, EMITipoMapObjeto kind, const ZCIdentificadorPrimario& id)
    : ZCMapObjeto(contenedor, *_apMapinfoObjetos[kind], id)
{
}

ZCMapObjeto::ZCMapObjeto(ZCContenedorMapObjetos* contenedor, const ZCMapInfo& info, const ZCIdentificadorPrimario& id)
    : ZCContenedorMapObjetos(tipoObjeto), m_info(&info), m_contenedor(contenedor), m_id(id),
      m_valores(info.propiedades, info.numPropiedades)
{
}

ZCMapObjeto::ZCMapObjeto(const ZCMapObjeto& otro)
    : ZCContenedorMapObjetos(otro), m_info(otro.m_info), m_contenedor(nullptr), m_id(otro.m_id),
      m_nombres(otro.m_nombres), m_comentarios(otro.m_comentarios), m_marca(otro.m_marca), m_valores(otro.m_valores),
      m_estilos(otro.m_estilos), m_estadoRun(otro.m_estadoRun & estadoPropio)
{
}

ZCMapObjeto::~ZCMapObjeto()
{
    if (m_enlaceHistorico || GetTipo() == moTabla) // its extensions have its plural links
        if (ZCMapCaja* caja = GetCaja())
            emit caja->signalMapHistoricoAfectado();
    if (m_contenedor)
        m_contenedor->onPreDestroyObjeto(this);
    OlvidaVistasScript();
    GetEstibador()->OnObjetoDeleted(this);
    BorraObjetos(); // while they can still ask for their box
    OlvidaMatricula(this);
    if (GetTipo() == moTabla)
        ZCDisenoTabla::Olvida(this);
}

ZCMapObjeto* ZCMapObjeto::NuevoSuelto(EMITipoMapObjeto kind)
{
    if (EsObjetoAsociadoTabla(kind))
        return new ZCMapObjDeTabla(nullptr, kind);
    return new ZCMapObjeto(nullptr, kind);
}

ZCMapObjeto* ZCMapObjeto::Copia() const
{
    if (EsObjetoAsociadoTabla())
        return new ZCMapObjDeTabla(*static_cast<const ZCMapObjDeTabla*>(this));
    return new ZCMapObjeto(*this);
}

ZCMapObjeto& ZCMapObjeto::operator=(const ZCMapObjeto& otro)
{
    if (this != &otro) {
        const ZCIdentificadorPrimario id = otro.m_id;
        CopiaDatosDe(otro);
        SetIdentificador(id, true);
        if (GetTipo() == moTabla)
            DespiertaEnlaces(this); // its plural links went, and links in other tables follow its code field
    }
    return *this;
}

void ZCMapObjeto::SetIgualA_Especial(const ZCMapObjeto& otro)
{
    if (this != &otro) {
        const ZCIdentificadorPrimario id = otro.m_id;
        CopiaDatosDe(otro);
        SetIdentificadorOnly(id, true);
    }
}

void ZCMapObjeto::CopiaDatosDe(const ZCMapObjeto& otro)
{
    Q_ASSERT(m_info == otro.m_info);
    AseguraEditable();
    m_nombres = otro.m_nombres;
    m_estilos = otro.m_estilos;
    m_comentarios = otro.m_comentarios;
    if (!otro.m_marca.isEmpty())
        m_marca = otro.m_marca;
    m_valores = otro.m_valores;
    OlvidaVistasScript();
    ZCContenedorMapObjetos::operator=(otro); // last: `otro` may be one of the sub-objects that this replaces
    SetModified();
}

// Identity

bool ZCMapObjeto::SetIdentificador(const ZCIdentificadorPrimario& id, bool renumerar)
{
    if (id.IsEmpty() || id == m_id || !m_contenedor || !EsEditable())
        return false;
    ZCIdentificadorPrimario nuevo = id;
    if (!m_contenedor->onAseguraNewID(this, nuevo, renumerar))
        return false;
    const ZCIdentificadorRef viejo = GetFullID();
    const ZCIdentificadorPrimario idViejo = m_id;
    GetEstibador()->OnChangeIDMapObjeto(this, nuevo);
    if (!SetIdentificadorOnly(nuevo, false))
        return false;
    emit GetAvisosRenombre()->renombrado(this, idViejo);
    if (GetTipo() == moTabla || GetTipo() == moIndice)
        RenombrarDerivados(this, viejo);
    if (GetTipo() == moTabla || GetTipo() == moCampo)
        DespiertaEnlaces(this);
    ZCMapCaja* caja = GetTipo() == moIndice ? GetCaja() : nullptr;
    if (caja) // an extension is linked by the index with the name of a code's
        emit caja->signalMapHistoricoAfectado();
    return true;
}

bool ZCMapObjeto::SetIdentificadorOnly(const ZCIdentificadorPrimario& id, bool renumerar)
{
    if (id.IsEmpty() || id == m_id || !m_contenedor || !EsEditable())
        return false;
    ZCIdentificadorPrimario nuevo = id;
    if (!m_contenedor->onAseguraNewID(this, nuevo, renumerar) || !m_contenedor->onPreChangeID(this, nuevo))
        return false;
    m_id = nuevo;
    SetModified();
    return true;
}

void ZCMapObjeto::SetNombres(const ZCStringsMapIdiomas& nombres)
{
    AseguraEditable();
    m_nombres = nombres;
    SetModified();
}

QString ZCMapObjeto::GetNombre() const { return m_nombres.GetCurrentString(true); }

void ZCMapObjeto::SetEstilos(qint32 estilos)
{
    if (estilos == m_estilos)
        return;
    AseguraEditable();
    m_estilos = estilos;
    SetModified();
}

void ZCMapObjeto::SetComentarios(const QString& comentarios)
{
    if (comentarios == m_comentarios)
        return;
    AseguraEditable();
    m_comentarios = comentarios;
    SetModified();
}

void ZCMapObjeto::GetFullID(ZCIdentificadorRef& ref) const
{
    const ZCMapCaja* caja = GetCaja();
    QByteArray id = m_id.GetID();
    for (const ZCMapObjeto* padre = GetObjetoPadre(); padre; padre = padre->GetObjetoPadre())
        id.prepend('.').prepend(padre->m_id.GetID());
    ref.SetID((caja ? caja->GetIdentificador().toLatin1() : QByteArray()) + '@' + id);
}

ZCIdentificadorRef ZCMapObjeto::GetFullID() const
{
    ZCIdentificadorRef ref;
    GetFullID(ref);
    return ref;
}

void ZCMapObjeto::GetFullNombre(QString& texto) const
{
    texto = EnCaja(TextoSenda(this, [](const ZCMapObjeto* objeto) { return objeto->GetNombre(); }), GetCaja());
}

void ZCMapObjeto::GetFullDescriptor(QString& texto) const { texto = EnCaja(TextoSenda(this, TextoID), GetCaja()); }

QString ZCMapObjeto::GetIdRefForJavaScript() const
{
    const ZCMapCaja* caja = GetCaja();
    const QString nombre = !caja ? QString() : caja->GetAlias().isEmpty() ? caja->GetIdentificador() : caja->GetAlias();
    return nombre + QLatin1Char('/') + TextoID(this);
}

// Place in the tree

ZCMapObjeto* ZCMapObjeto::GetObjetoPadre() const
{
    return m_contenedor && m_contenedor->GetTipoContenedor() == tipoObjeto ? static_cast<ZCMapObjeto*>(m_contenedor)
                                                                           : nullptr;
}

ZCMapCaja* ZCMapObjeto::GetCaja() const
{
    ZCContenedorMapObjetos* contenedor = m_contenedor;
    while (contenedor && contenedor->GetTipoContenedor() == tipoObjeto)
        contenedor = static_cast<ZCMapObjeto*>(contenedor)->m_contenedor;
    return static_cast<ZCMapCaja*>(contenedor);
}

const ZCMapObjeto* ZCMapObjeto::GetObjetoPrincipal() const
{
    const ZCMapObjeto* objeto = this;
    while (const ZCMapObjeto* padre = objeto->GetObjetoPadre())
        objeto = padre;
    return objeto;
}

ZCMapObjeto* ZCMapObjeto::GetObjetoPrincipal()
{
    return const_cast<ZCMapObjeto*>(qAsConst(*this).GetObjetoPrincipal());
}

const ZCMapObjeto* ZCMapObjeto::GetFirstObjetoAscendienteEditableMDI() const
{
    const ZCMapObjeto* objeto = this;
    while (!objeto->EsSubObjetoVIP() && objeto->GetObjetoPadre())
        objeto = objeto->GetObjetoPadre();
    return objeto;
}

ZCMapObjeto* ZCMapObjeto::GetFirstObjetoAscendienteEditableMDI()
{
    return const_cast<ZCMapObjeto*>(qAsConst(*this).GetFirstObjetoAscendienteEditableMDI());
}

bool ZCMapObjeto::EsDescendienteDe(const ZCMapObjeto* otro) const
{
    const ZCMapObjeto* padre = GetObjetoPadre();
    while (padre && padre != otro)
        padre = padre->GetObjetoPadre();
    return padre;
}

const ZCSubcaja* ZCMapObjeto::GetVariablesLocales() const { return GetObjetoPrincipal()->GetSubcaja(moVariable); }

ZCMapObjeto* ZCMapObjeto::GetSubObjetoInsertarEn(const ZCIdentificadorRef& ref) const
{
    if (const ZCSubcaja* inserciones = GetSubcaja(moInsertarEn))
        for (ZCMapObjeto* insercion : *inserciones)
            if (qAsConst(*insercion).Propiedad<ZCIdentificadorRef>(0) == ref)
                return insercion;
    return nullptr;
}

// Changes

void ZCMapObjeto::SetModified() const
{
    if (m_contenedor && m_contenedor->GetTipoContenedor() == tipoCaja)
        static_cast<const ZCMapCaja*>(m_contenedor)->SetLastObjetoModificado(this);
    if (!IsModified() && m_contenedor && !EsObjetoAuto())
        m_contenedor->SetModified();
    ZCContenedorMapObjetos::SetModified();
    OlvidaDerivado();
}

void ZCMapObjeto::AseguraEditable() const
{
    if (m_contenedor && !EsObjetoAuto())
        m_contenedor->AseguraEditable();
}

void ZCMapObjeto::OlvidaDerivado() const
{
    if (m_contenedor && m_contenedor->GetTipoContenedor() == tipoCaja)
        IndiceOrigenes::Olvida(GetTipo());
    for (const ZCMapObjeto* objeto = this; objeto; objeto = objeto->GetObjetoPadre()) {
        if (objeto->m_estadoRun & progresoVisto)
            objeto->m_estadoRun &= estadoPropio;
        if (objeto->GetTipo() == moTabla)
            ZCDisenoTabla::Olvida(objeto);
    }
}

bool ZCMapObjeto::EsEditable() const
{
    try {
        AseguraEditable();
        return true;
    } catch (const char*) {
        return false;
    }
}

bool ZCMapObjeto::QuitarStopDebug()
{
    if (!TieneEstilo(eoPuntoInterrupcion))
        return false;
    SetEstilos(m_estilos & ~eoPuntoInterrupcion);
    return true;
}

bool ZCMapObjeto::HayBreakPoints() const
{
    return TieneEstilo(eoPuntoInterrupcion) || ZCContenedorMapObjetos::HayBreakPoints();
}

bool ZCMapObjeto::RemoveAllBreakPoints()
{
    const bool quitado = ZCContenedorMapObjetos::RemoveAllBreakPoints();
    return QuitarStopDebug() || quitado;
}

void ZCMapObjeto::SetActionEnabled(bool si)
{
    si ? m_estadoRun.fetch_or(actionEnabled) : m_estadoRun.fetch_and(~actionEnabled);
    emit signalRun(si ? 0 : 1);
}

void ZCMapObjeto::SetActionVisible(bool si)
{
    si ? m_estadoRun.fetch_or(actionVisible) : m_estadoRun.fetch_and(~actionVisible);
    emit signalRun(si ? 2 : 3);
}

// Lists of objects. What they are sorted by is made once for each object.

namespace {

template<class T, class F>
void OrdenaObjetos(QList<T>& objetos, F clave)
{
    using Par = std::pair<decltype(clave(objetos.first())), T>;
    std::vector<Par> pares;
    pares.reserve(size_t(objetos.size()));
    for (T objeto : qAsConst(objetos))
        pares.emplace_back(clave(objeto), objeto);
    std::stable_sort(pares.begin(), pares.end(), [](const Par& a, const Par& b) { return a.first < b.first; });
    std::transform(pares.begin(), pares.end(), objetos.begin(), [](const Par& par) { return par.second; });
}

/// A text that is compared without regard to case.
struct Nombre
{
    QString texto;
    bool operator<(const Nombre& otro) const { return texto.compare(otro.texto, Qt::CaseInsensitive) < 0; }
};

ZCIdentificadorPrimario ClaveId(const ZCMapObjeto* objeto) { return objeto->GetIdentificador(); }
ZCIdentificadorRef ClaveRef(const ZCMapObjeto* objeto) { return objeto->GetFullID(); }
Nombre ClaveNombre(const ZCMapObjeto* objeto) { return {objeto->GetNombre()}; }
Nombre ClaveNombreOId(const ZCMapObjeto* objeto)
{
    const QString nombre = objeto->GetNombre();
    return {nombre.isEmpty() ? TextoID(objeto) : nombre};
}

} // namespace

void SortMapObjetosById(QList<ZCMapObjeto*>& objetos) { OrdenaObjetos(objetos, ClaveId); }
void SortMapObjetosById(QList<const ZCMapObjeto*>& objetos) { OrdenaObjetos(objetos, ClaveId); }
void SortMapObjetosByIdRef(QList<ZCMapObjeto*>& objetos) { OrdenaObjetos(objetos, ClaveRef); }
void SortMapObjetosByIdRef(QList<const ZCMapObjeto*>& objetos) { OrdenaObjetos(objetos, ClaveRef); }
void SortMapObjetosByName(QList<ZCMapObjeto*>& objetos) { OrdenaObjetos(objetos, ClaveNombre); }
void SortMapObjetosByName(QList<const ZCMapObjeto*>& objetos) { OrdenaObjetos(objetos, ClaveNombre); }
void SortMapObjetosByNameOrId(QList<ZCMapObjeto*>& objetos) { OrdenaObjetos(objetos, ClaveNombreOId); }
void SortMapObjetosByNameOrId(QList<const ZCMapObjeto*>& objetos) { OrdenaObjetos(objetos, ClaveNombreOId); }
