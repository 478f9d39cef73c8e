#include "core/model/ZCMapObjeto.h"

#include <QDataStream>

// The object stream: the kind's magic and version, the sub-objects, what all objects have, and the kind's properties.

void ZCMapObjeto::SaveBinary(QDataStream& s) const
{
    s << m_info->magic << m_info->version;
    ZCContenedorMapObjetos::SaveBinary(s);
    SaveDatos(s);
}

void ZCMapObjeto::SaveBinaryEspecial(QDataStream& s, const QList<EMITipoMapObjeto>& kinds) const
{
    s << m_info->magic << m_info->version;
    ZCContenedorMapObjetos::SaveBinaryEspecial(s, kinds);
    SaveDatos(s);
}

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
    if (s.status() != QDataStream::Ok || magic != m_info->magic || version > m_info->version)
        return false;
    if (!ZCContenedorMapObjetos::LoadBinary(s))
        return false;
    ZCIdentificadorPrimario id;
    s >> id >> m_nombres.textos >> m_estilos >> m_comentarios;
    const bool archivado = m_contenedor && id != m_id && m_contenedor->GetObjeto(GetTipo(), m_id) == this;
    if (archivado && m_contenedor->onAseguraNewID(this, id, true))
        m_contenedor->onPreChangeID(this, id);
    m_id = id;
    if (version == m_info->version) {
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

void ZCMapObjeto::LoadBinaryDataPropiedadesFromVersion_Migracion(quint16 version, QDataStream& s)
{
    const auto fila = [this](quint16 v) {
        int n = 0;
        const EMITipoDeDato* tipos = m_info->GetInfoVersion ? m_info->GetInfoVersion(this, v, n) : nullptr;
        return ZCValoresPropiedades(tipos, tipos ? n : 0);
    };

    ZCValoresPropiedades viejos = fila(version);
    for (int i = 0; i < viejos.count(); ++i)
        viejos.Load(i, s);
    for (; version < m_info->version && viejos.count(); ++version) {
        ZCValoresPropiedades nuevos = version + 1 == m_info->version
                                          ? ZCValoresPropiedades(m_info->propiedades, m_info->numPropiedades)
                                          : fila(version + 1);
        if (m_info->Do_Migracion)
            m_info->Do_Migracion(this, version, viejos, nuevos);
        viejos = std::move(nuevos);
    }
    if (viejos.count())
        m_valores = std::move(viejos);
}

bool ZCMapObjeto::Do_MigracionBasica(quint16, const ZCValoresPropiedades& viejos, ZCValoresPropiedades& nuevos,
                                     const int* deA) const
{
    for (int i = 0; i < viejos.count(); ++i) {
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
    if (!objeto.LoadBinary(s))
        s.setStatus(QDataStream::ReadCorruptData);
    return s;
}
