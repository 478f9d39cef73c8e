/*
 * Turns copied project objects into the bytes that lie on the clipboard, and reads those bytes
 * back section by section. Copying objects sorts them and writes a header, their kinds, what they
 * use outside of the selection, the objects themselves and their full identifiers; the bytes
 * replace the old ones once the whole stream has gone well. Reading must take the sections in that
 * same order on one stream, after LeeCabecera has set its version. Failures travel in the status
 * of the stream, so a section that is merely empty can be told from a damaged one.
 */
#include "devgui/pickers/clipboard/ZCMimeDataMap.h"

#include "basegui/app/ZCWaitCursor.h"
#include "core/kinds/Tabla.h"
#include "core/model/ZCIdentificadorTotalConUsos.h"
#include "core/model/ZCMapCaja.h"
#include "core/script/ZSysInfo.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/Flujo.h"

#include <QSet>

#include <algorithm>
#include <limits>

namespace {

// In the order of EFormato, whose values are used as indexes here and in m_formatos.
constexpr const char* TiposMime[] = {"ZCMap/aMapObjetos", "ZCMap/aCarpetas"};
constexpr quint16 MagicObjetos = 0xDA1A;
constexpr quint32 VersionMinima = QDataStream::Qt_4_0;
constexpr int MaximoPorSeccion = std::numeric_limits<quint16>::max();

ZCIdentificadorTotal TotalDe(const ZCMapObjeto* objeto) { return {objeto->GetTipo(), objeto->GetFullID()}; }

/// What the system derives is derived anew where the copies are pasted: what only that names is not needed.
QList<ZCIdentificadorTotal> GetUsadosDeVerdad(const ZCMapObjeto* objeto)
{
    QList<ZCIdentificadorTotalConUsos> conUsos;
    objeto->GetObjetosQueUsas(conUsos);
    QList<ZCIdentificadorTotal> usados;
    for (const ZCIdentificadorTotalConUsos& usado : qAsConst(conUsos))
        if (std::any_of(usado.usos.cbegin(), usado.usos.cend(), [](const ZCInspectorUsoItem& uso) {
                return !uso.objeto->EsObjetoAuto() && uso.objeto->GetTipoEditorPropiedad(uso.propiedad) != teCalculada;
            }))
            usados.append(usado);
    return usados;
}

/// Where a part stands below its main object, from the outermost list inwards. Empty for a main object.
QVector<int> GetSitio(const ZCMapObjeto* parte)
{
    // Stops at the main object, whose own place is not counted. A part at index 2 inside a part at
    // index 1 gives {1, 2}, which sorts after {1} and before {2}, so a part follows its owner.
    // Main objects give {} and compare equal: the stable sort leaves them in the order received.
    QVector<int> sitio;
    for (; parte->GetObjetoPadre(); parte = parte->GetObjetoPadre())
        sitio.prepend(parte->GetContenedor()->LocalizaObjeto(parte));
    return sitio;
}

} // namespace

ZCMapCaja* GetCajaDeContenedor(const ZCContenedorMapObjetos* contenedor)
{
    if (!contenedor)
        return nullptr;
    if (contenedor->GetTipoContenedor() == ZCContenedorMapObjetos::tipoObjeto)
        return static_cast<const ZCMapObjeto*>(contenedor)->GetCaja();
    // What is not an object is taken for a box without a check, so a further type of container
    // must be handled before this line.
    return static_cast<ZCMapCaja*>(const_cast<ZCContenedorMapObjetos*>(contenedor));
}

ZCIdentificadorPrimario GetIdentificadorPropio(const ZCIdentificadorRef& ref)
{
    QString caja;
    QStringList partes;
    ref.Partir(caja, partes);
    // With no parts the index is -1, for which value() gives an empty string.
    return ZCIdentificadorPrimario(partes.value(partes.size() - 1));
}

const char* ZCMimeDataMap::GetMimeType(int formato) { return TiposMime[formato]; }

ZCMimeDataMap::ZCMimeDataMap(const QMimeData* fuente)
{
    for (const char* tipo : TiposMime) {
        const QString formato = QString::fromLatin1(tipo);
        m_formatos.append(formato);
        if (fuente && fuente->hasFormat(formato))
            setData(formato, fuente->data(formato));
    }
}

bool ZCMimeDataMap::hasFormat(const QString& formato) const { return m_formatos.contains(formato); }
QStringList ZCMimeDataMap::formats() const { return m_formatos; }
bool ZCMimeDataMap::HayDatos(EFormato formato) const { return !data(m_formatos.at(formato)).isEmpty(); }

bool ZCMimeDataMap::Falla(const QString& motivo) const
{
    m_motivo = motivo;
    return false;
}

// Copying

bool ZCMimeDataMap::SetMapObjetos(QList<ZCMapObjeto*> objetos)
{
    // Whoever has clicked them from below wants them as they stand.
    std::stable_sort(objetos.begin(), objetos.end(),
                     [](const ZCMapObjeto* uno, const ZCMapObjeto* otro) { return GetSitio(uno) < GetSitio(otro); });
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    // Set before anything is written, since the header records the version of the stream.
    s.setVersion(VersionFlujo);
    SaveBinaryMapObjetos(s, objetos);
    if (s.status() != QDataStream::Ok)
        return Falla(tr("Son demasiados objetos para copiarlos de una vez: caben %1. En el portapapeles sigue lo que "
                        "había.")
                         .arg(MaximoPorSeccion));
    setData(m_formatos.at(formatoObjetos), datos);
    return true;
}

bool ZCMimeDataMap::SetCarpetas(const QList<ZCProyectoCarpeta*>& carpetas)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    SaveBinaryCarpetas(s, carpetas);
    if (s.status() != QDataStream::Ok)
        return Falla(tr("Son demasiadas carpetas para copiarlas de una vez. En el portapapeles sigue lo que había."));
    setData(m_formatos.at(formatoCarpetas), datos);
    return true;
}

void ZCMimeDataMap::SaveBinaryMapObjetos(QDataStream& s, const QList<ZCMapObjeto*>& objetos) const
{
    const ZCWaitCursor espera;
    // Checked before the first byte: as quint16 a count of 65536 would be written as 0.
    if (objetos.size() > MaximoPorSeccion) {
        s.setStatus(QDataStream::WriteFailed);
        return;
    }
    s << MagicObjetos << qint32(s.version()) << qint8(0);
    SaveBinaryTiposMapObjetos(s, objetos);
    SaveBinaryIdTotalesQueUsan(s, objetos);
    for (const ZCMapObjeto* objeto : objetos)
        objeto->SaveBinary(s);
    // Written last, so that the reader can stop after the objects when there are no references.
    SaveBinaryIdRefs(s, objetos);
}

void ZCMimeDataMap::SaveBinaryTiposMapObjetos(QDataStream& s, const QList<ZCMapObjeto*>& objetos) const
{
    s << quint16(objetos.size());
    for (const ZCMapObjeto* objeto : objetos)
        s << objeto->GetTipo();
}

void ZCMimeDataMap::SaveBinaryIdTotalesQueUsan(QDataStream& s, const QList<ZCMapObjeto*>& objetos) const
{
    // What is copied along needs no substitute, so references between the copies are left out.
    QSet<ZCIdentificadorTotal> copiados;
    copiados.reserve(objetos.size());
    for (const ZCMapObjeto* objeto : objetos)
        copiados.insert(TotalDe(objeto));

    ZCUsuariosIds usuarios;
    for (const ZCMapObjeto* objeto : objetos) {
        const QList<ZCIdentificadorTotal> usados = GetUsadosDeVerdad(objeto);
        const ZCIdentificadorTotal suyo = usados.isEmpty() ? ZCIdentificadorTotal() : TotalDe(objeto);
        for (const ZCIdentificadorTotal& usado : usados)
            if (!usado.IsEmpty() && !copiados.contains(usado)) {
                QList<ZCIdentificadorTotal>& suyos = usuarios[usado];
                // Uses by one object are handled in a run, so comparing with the last user is
                // enough: A using X twice gives X one entry for A.
                if (suyos.isEmpty() || suyos.last() != suyo)
                    suyos.append(suyo);
            }
    }
    ZCNombresTablas tablas;
    for (auto it = usuarios.cbegin(); it != usuarios.cend(); ++it)
        if (it.key().GetTipo() == moTabla)
            if (const ZCMapObjeto* tabla = it.key().GetMapObjeto())
                tablas.insert(it.key(), {tabla->GetNombres(), GetNombreSingularTabla(tabla)});

    // QDataStream writes nothing more after a failed status, so the shortened count does not get
    // out.
    if (usuarios.size() > MaximoPorSeccion)
        s.setStatus(QDataStream::WriteFailed);
    s << quint16(usuarios.size());
    // With nothing used the section ends here, without a count of tables;
    // LoadBinaryIdTotalesQueUsan stops at the same point.
    if (usuarios.isEmpty())
        return;
    for (auto it = usuarios.cbegin(); it != usuarios.cend(); ++it) {
        // The count fits: each entry of `objetos` adds at most one user per key, and
        // SaveBinaryMapObjetos has limited their number.
        s << it.key() << quint16(it->size());
        for (const ZCIdentificadorTotal& usuario : *it)
            s << usuario;
    }
    s << quint16(tablas.size());
    for (auto it = tablas.cbegin(); it != tablas.cend(); ++it)
        s << it.key() << it->first.textos << it->second.textos;
}

void ZCMimeDataMap::SaveBinaryIdRefs(QDataStream& s, const QList<ZCMapObjeto*>& objetos) const
{
    s << quint16(objetos.size());
    for (const ZCMapObjeto* objeto : objetos)
        s << objeto->GetFullID();
}

// Reading

bool ZCMimeDataMap::LeeCabecera(QDataStream& s) const
{
    s.setVersion(VersionFlujo);
    quint16 magic = 0;
    s >> magic;
    if (magic == MagicObjetos) {
        quint32 version = 0;
        qint8 formato = 0;
        s >> version;
        // Newer than the Qt this was built with means an encoding it does not know. The version is
        // taken over before the sections are read, as it decides how Qt types are decoded.
        if (version < VersionMinima || version > quint32(QDataStream::Qt_DefaultCompiledVersion))
            return false;
        s.setVersion(int(version));
        s >> formato;
        return s.status() == QDataStream::Ok && formato == 0;
    }
    // The first releases wrote no header.
    s.device()->seek(0);
    // Data shorter than two bytes has already failed on the mark, and a failed status stays until
    // it is reset.
    s.resetStatus();
    ZSysInfo sistema;
    sistema.InitBasica();
    return sistema.getZintraVersion().startsWith(QLatin1String("20."));
}

bool ZCMimeDataMap::GetTiposMapObjetos(QList<EMITipoMapObjeto>& kinds) const
{
    kinds.clear();
    QDataStream s(data(m_formatos.at(formatoObjetos)));
    return LeeCabecera(s) && LoadBinaryTiposMapObjetos(s, kinds);
}

bool ZCMimeDataMap::LoadBinaryTiposMapObjetos(QDataStream& s, QList<EMITipoMapObjeto>& kinds) const
{
    kinds.clear();
    for (quint16 n = LeeCuenta<quint16>(s, sizeof(qint16)); n; --n) {
        EMITipoMapObjeto kind = moNinguno;
        s >> kind;
        // A number that is no known kind can still be read without an error, so it is marked as
        // corrupt here. Callers get no partial list.
        if (!EsTipoMapObjeto(kind))
            s.setStatus(QDataStream::ReadCorruptData);
        if (s.status() != QDataStream::Ok) {
            kinds.clear();
            return false;
        }
        kinds.append(kind);
    }
    // Zero kinds gives false with the status still Ok, which Contenido::Lee takes for nothing to
    // paste, not for damage.
    return !kinds.isEmpty();
}

bool ZCMimeDataMap::LoadBinaryIdTotalesQueUsan(QDataStream& s, ZCUsuariosIds& usuarios, ZCNombresTablas& tablas) const
{
    // False for an empty section as well as for a broken one: the caller has to look at the
    // status.
    quint16 n = LeeCuenta<quint16>(s, 8);
    if (n == 0)
        return false;
    for (; n && s.status() == QDataStream::Ok; --n) {
        ZCIdentificadorTotal usado;
        s >> usado;
        QList<ZCIdentificadorTotal>& suyos = usuarios[usado];
        for (quint16 m = LeeCuenta<quint16>(s, 6); m && s.status() == QDataStream::Ok; --m) {
            suyos.append(ZCIdentificadorTotal());
            s >> suyos.last();
        }
    }
    for (n = LeeCuenta<quint16>(s, 14); n && s.status() == QDataStream::Ok; --n) {
        ZCIdentificadorTotal tabla;
        s >> tabla;
        QPair<ZCStringsMapIdiomas, ZCStringsMapIdiomas>& nombres = tablas[tabla];
        s >> nombres.first.textos >> nombres.second.textos;
    }
    return s.status() == QDataStream::Ok;
}

bool ZCMimeDataMap::LoadBinaryIdRefs(QDataStream& s, QList<ZCIdentificadorRef>& refs) const
{
    // Entries read before a failure stay in `refs`; Contenido::Lee drops a list whose length does
    // not match the kinds.
    quint16 n = LeeCuenta<quint16>(s, sizeof(quint32));
    if (n == 0)
        return false;
    for (; n && s.status() == QDataStream::Ok; --n) {
        refs.append(ZCIdentificadorRef());
        s >> refs.last();
    }
    return s.status() == QDataStream::Ok;
}

#include "moc_ZCMimeDataMap.cpp"
