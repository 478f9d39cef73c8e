/*
 * Writes an object to a binary stream and reads it back, bringing the values of older versions up
 * to the present one. LoadBinary reads in the very order in which SaveBinary and SaveDatos write,
 * so a change in one needs the same change in the other. Data of the current version goes straight
 * into m_valores; older data is read in its old layout and then passed on one version at a time.
 */
#include "core/model/ZCMapObjeto.h"

#include <QDataStream>

// The object stream: the kind's magic and version, the sub-objects, what all objects have, and the kind's properties.

void ZCMapObjeto::SaveBinary(QDataStream& s) const
{
    s << m_info->magic << m_info->GetVersion();
    ZCContenedorMapObjetos::SaveBinary(s);
    SaveDatos(s);
}

void ZCMapObjeto::SaveBinaryEspecial(QDataStream& s, const QList<EMITipoMapObjeto>& kinds) const
{
    s << m_info->magic << m_info->GetVersion();
    ZCContenedorMapObjetos::SaveBinaryEspecial(s, kinds);
    SaveDatos(s);
}

// The values carry no count, index or type in what is written here, so the reader must skip the
// same computed properties or it would read out of step.
void ZCMapObjeto::SaveDatos(QDataStream& s) const
{
    s << m_id << m_nombres.textos << m_estilos << m_comentarios;
    for (int i = 0; i < m_valores.count(); ++i)
        if (!EsCalculada(i))
            m_valores.Save(i, s);
}

bool ZCMapObjeto::LoadBinary(QDataStream& s)
{
    quint16 magic = 0;
    quint16 version = 0;
    s >> magic >> version;
    // A foreign magic or a version newer than this program knows is refused before the object
    // changes; a failure further on can leave it partly loaded.
    if (s.status() != QDataStream::Ok || magic != m_info->magic || version > m_info->GetVersion())
        return false;
    if (!ZCContenedorMapObjetos::LoadBinary(s))
        return false;
    ZCIdentificadorPrimario id;
    s >> id >> m_nombres.textos >> m_estilos >> m_comentarios;
    // The container is told only if this very object is filed there under its present ID; a loose
    // object just takes the new one. This must precede the assignment of m_id, while the old ID
    // still finds it.
    const bool archivado = m_contenedor && id != m_id && m_contenedor->GetObjeto(GetTipo(), m_id) == this;
    if (archivado && m_contenedor->onAseguraNewID(this, id, true))
        m_contenedor->onPreChangeID(this, id);
    m_id = id;
    if (version == m_info->GetVersion()) {
        for (int i = 0; i < m_valores.count(); ++i)
            if (!EsCalculada(i))
                m_valores.Load(i, s);
    } else {
        LoadBinaryDataPropiedadesFromVersion_Migracion(version, s);
    }
    OlvidaDerivado();
    return s.status() == QDataStream::Ok;
}

// Older versions: the values are read in the layout that their version had, then taken from version to version.

ZCValoresPropiedades ZCMapInfo::NuevosValores(quint16 version) const
{
    if (version >= m_version)
        return {propiedades, numPropiedades};
    // Without types of its own, an old version had the first properties of today's table: with
    // numero 5, the first five.
    const ZCVersionAnterior& anterior = m_anteriores[version];
    return anterior.tipos ? ZCValoresPropiedades(anterior.tipos, anterior.numero)
                          : ZCValoresPropiedades(propiedades, anterior.numero);
}

void ZCMapObjeto::LoadBinaryDataPropiedadesFromVersion_Migracion(quint16 version, QDataStream& s)
{
    ZCValoresPropiedades valores = m_info->NuevosValores(version);
    // A layout with its own types is read whole, because EsCalculada speaks of today's indexes and
    // could skip the wrong value.
    for (int i = 0; i < valores.count(); ++i)
        if (m_info->GetVersionAnterior(version).tipos || !EsCalculada(i))
            valores.Load(i, s);
    // Data of version 1 with the current version at 3 goes from 1 to 2 and then from 2 to 3. The
    // plain copy comes before resto, which therefore finds the kept values already in nuevos.
    for (; version < m_info->GetVersion(); ++version) {
        const ZCVersionAnterior& anterior = m_info->GetVersionAnterior(version);
        ZCValoresPropiedades nuevos = m_info->NuevosValores(quint16(version + 1));
        Do_MigracionBasica(version, valores, nuevos, anterior.deA);
        if (anterior.resto)
            anterior.resto(valores, nuevos);
        valores = std::move(nuevos);
    }
    m_valores = std::move(valores);
}

bool ZCMapObjeto::Do_MigracionBasica(quint16, const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos,
                                     const int* deA) const
{
    for (int i = 0; i < viejos.count(); ++i) {
        // deA gives the new index of each old value, a negative one dropping it; without it the
        // index stays. A value whose type has changed is not copied, and its new place keeps what
        // NuevosValores gave it.
        const int j = deA ? deA[i] : i;
        if (j >= 0 && j < nuevos.count() && viejos.Tipo(i) == nuevos.Tipo(j))
            nuevos.Copia(j, viejos, i);
    }
    return true;
}

QDataStream& operator<<(QDataStream& s, const ZCMapObjeto& objeto)
{
    objeto.SaveBinary(s);
    return s;
}

QDataStream& operator>>(QDataStream& s, ZCMapObjeto& objeto)
{
    // A refused magic or version leaves the stream's status at Ok, so it is set here; otherwise
    // the caller of this operator would not notice.
    if (!objeto.LoadBinary(s))
        s.setStatus(QDataStream::ReadCorruptData);
    return s;
}
