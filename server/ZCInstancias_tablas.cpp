#include "server/ZCInstancias.h"

#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCajaDatos.h"
#include "server/ZCAccesoDatos.h"
#include "server/ZCServerTabla.h"
#include "server/ZCServidor.h"

// The tables of data boxes in the database: they are made when a box is first installed, and follow its versions.

namespace {

/// What the bytes of a record mean: enough to read them when the table has become another one.
QByteArray DisenoRegistro(const ZCDisenoTabla& diseno)
{
    QByteArray bytes;
    QDataStream s(&bytes, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        if (campo.longitud)
            s << campo.id.GetID() << qint32(campo.tipo) << qint32(campo.longitud) << qint32(campo.decimales)
              << campo.signo;
    }
    return bytes;
}

/// A table as it was, for reading alone.
class TablaVieja
{
public:
    explicit TablaVieja(const QByteArray& diseno)
    {
        m_caja.SetBloqueada(true);
        m_tabla = m_caja.NewObjeto(moTabla);
        QDataStream s(diseno);
        s.setVersion(VersionFlujo);
        while (!s.atEnd()) {
            QByteArray id;
            qint32 tipo = 0, longitud = 0, decimales = 0;
            bool signo = false;
            s >> id >> tipo >> longitud >> decimales >> signo;
            ZCMapObjeto* campo = m_tabla->NewObjeto(moCampo);
            campo->SetIdentificadorOnly(ZCIdentificadorPrimario(id), true);
            *static_cast<qint8*>(campo->GetDataPropiedad(Campo_Tipo)) = qint8(tipo);
            *static_cast<quint16*>(campo->GetDataPropiedad(Campo_Longitud)) = quint16(longitud);
            *static_cast<quint8*>(campo->GetDataPropiedad(Campo_Decimales)) = quint8(decimales);
            *static_cast<bool*>(campo->GetDataPropiedad(Campo_Signo)) = signo;
        }
    }
    ZCDisenoTabla::Puntero GetDiseno() const { return ZCDisenoTabla::De(m_tabla); }

private:
    ZCMapCajaDatos m_caja;
    ZCMapObjeto* m_tabla;
};

quint32 SiguienteId(ZCConexion& conexion, const char* tabla)
{
    ZCConsulta fila(conexion, QStringLiteral("SELECT COALESCE(MAX(id), 0) + 1 FROM %1").arg(QLatin1String(tabla)));
    fila.Siguiente();
    return fila.Numero(0);
}

} // namespace

void ZCInstancias::PreparaTablas(ZCConexion& conexion, quint32 numero, const ZCMapCaja* caja)
{
    QList<const ZCMapObjeto*> tablas;
    caja->GetObjetos(moTabla, tablas);
    for (const ZCMapObjeto* tabla : qAsConst(tablas))
        PreparaTabla(conexion, numero, tabla);
}

void ZCInstancias::PreparaTabla(ZCConexion& conexion, quint32 numero, const ZCMapObjeto* tabla)
{
    const ZCDisenoTabla::Puntero diseno = ZCDisenoTabla::De(tabla);
    const QString nombre = tabla->GetIdentificador().GetTexto();
    const QByteArray registro = DisenoRegistro(*diseno);
    const ZCBaseDatos& base = m_servidor.base;

    quint32 id = 0;
    zdir ultimo = 0;
    quint64 contenido = 0;
    QByteArray antes;
    {
        ZCConsulta fila(
            conexion, QStringLiteral("SELECT id, ultimo, contenido, diseno FROM tablas WHERE instancia=? AND tabla=?"),
            numero, nombre);
        if (fila.Siguiente()) {
            id = fila.Numero(0);
            ultimo = fila.Numero(1);
            contenido = fila.Numero(2);
            antes = fila.Bytes(3);
        }
    }
    const bool nueva = !id;
    if (nueva) {
        id = SiguienteId(conexion, "tablas");
        conexion.Haz(
            base.Dialecto(QStringLiteral("CREATE TABLE r%1 (n {entero} PRIMARY KEY, datos {bytes} NOT NULL)").arg(id)));
        ZCConsulta(conexion, QStringLiteral("INSERT INTO tablas (id, instancia, tabla, diseno) VALUES (?, ?, ?, ?)"),
                   id, numero, nombre, registro);
    }
    auto guardada = std::make_unique<TablaGuardada>(id, numero, tabla);
    {
        ZCConsulta fila(conexion, QStringLiteral("SELECT COALESCE(MAX(n), 0) FROM r%1").arg(id));
        fila.Siguiente();
        guardada->ultimo = std::max(ultimo, zdir(fila.Numero(0)));
        guardada->contenido = contenido;
    }
    const bool convierte = !nueva && antes != registro;
    if (convierte) {
        ConvierteRegistros(conexion, *guardada, antes);
        ZCConsulta(conexion, QStringLiteral("UPDATE tablas SET diseno=? WHERE id=?"), registro, id);
    }

    bool regenera = convierte;
    for (int k = 0; k < diseno->NumeroIndices(); ++k) {
        const ZCDisenoIndice& indice = *diseno->BuscaIndice(k);
        const QString suNombre = indice.id.GetTexto();
        const QByteArray suyo = DisenoGuardado(indice, diseno.get());
        quint32 idIndice = 0;
        {
            ZCConsulta fila(conexion, QStringLiteral("SELECT id, diseno FROM indices WHERE tabla=? AND indice=?"), id,
                            suNombre);
            if (fila.Siguiente()) {
                idIndice = fila.Numero(0);
                regenera |= fila.Bytes(1) != suyo;
            }
        }
        if (!idIndice) {
            idIndice = SiguienteId(conexion, "indices");
            regenera = true;
            conexion.Haz(base.Dialecto(
                QStringLiteral("CREATE TABLE k%1 (clave {bytes} PRIMARY KEY, n {numero} NOT NULL) {sinfila}")
                    .arg(idIndice)));
        }
        ZCConsulta(conexion,
                   QStringLiteral("INSERT INTO indices (id, tabla, indice, diseno) VALUES (?, ?, ?, ?) "
                                  "ON CONFLICT (id) DO UPDATE SET diseno=excluded.diseno"),
                   idIndice, id, suNombre, suyo);
        guardada->indices.emplace_back(idIndice, indice.tipo == tiClaveUnica);
    }
    TablaGuardada& t = *guardada;
    m_tablas[tabla] = std::move(guardada);
    if (regenera && !nueva)
        m_porRegenerar.append(&t);
}

void ZCInstancias::BorraTablas(ZCConexion& conexion, quint32 numero, const QString& caja)
{
    const auto numeros = [&conexion](const QString& sql, const auto& de) {
        QVector<quint32> ids;
        for (ZCConsulta filas(conexion, sql, de); filas.Siguiente();)
            ids.append(filas.Numero(0));
        return ids;
    };
    const auto tira = [&conexion](char letra, quint32 id) {
        conexion.Haz(QStringLiteral("DROP TABLE IF EXISTS %1%2").arg(QLatin1Char(letra)).arg(id));
    };
    for (quint32 tabla : numeros(QStringLiteral("SELECT id FROM tablas WHERE instancia=?"), numero)) {
        for (quint32 indice : numeros(QStringLiteral("SELECT id FROM indices WHERE tabla=?"), tabla))
            tira('k', indice);
        tira('r', tabla);
        for (const char* suyas : {"indices", "contenidos", "cambiadas", "leidas"})
            ZCConsulta(conexion, QStringLiteral("DELETE FROM %1 WHERE tabla=?").arg(QLatin1String(suyas)), tabla);
    }
    ZCConsulta(conexion, QStringLiteral("DELETE FROM tablas WHERE instancia=?"), numero);
    // These are named by their box.
    const QString suyos = caja + QLatin1Char('@');
    const QString indices = QStringLiteral("FROM complejos WHERE substr(indice, 1, %1)=?").arg(suyos.size());
    for (quint32 complejo : numeros(QStringLiteral("SELECT id ") + indices, suyos))
        tira('c', complejo);
    ZCConsulta(conexion, QStringLiteral("DELETE ") + indices, suyos);
    ZCConsulta(conexion, QStringLiteral("DELETE FROM variables WHERE substr(variable, 1, %1)=?").arg(suyos.size()),
               suyos);
}

void ZCInstancias::ConvierteRegistros(ZCConexion& conexion, const TablaGuardada& guardada,
                                      const QByteArray& disenoViejo)
{
    const TablaVieja vieja(disenoViejo);
    ZCRegistro antes(vieja.GetDiseno());
    ZCRegistro ahora(guardada.tabla);
    QVector<QPair<int, int>> campos;
    for (int i = 0; i < ahora.GetDiseno().NumeroCampos(); ++i) {
        const int suyo = antes.GetDiseno().PosicionCampo(ahora.GetDiseno().GetCampo(i).id);
        if (suyo >= 0 && ahora.GetDiseno().GetCampo(i).longitud)
            campos.append({suyo, i});
    }
    // By numbers, and not while the table is read.
    QVector<zdir> numeros;
    {
        ZCConsulta filas(conexion, QStringLiteral("SELECT n FROM r%1").arg(guardada.id));
        while (filas.Siguiente())
            numeros.append(filas.Numero(0));
    }
    for (zdir n : qAsConst(numeros)) {
        {
            ZCConsulta fila(conexion, guardada.lee, n);
            fila.Siguiente();
            antes.SetBuffer(fila.Bytes(0));
        }
        ahora.Init(true);
        for (const auto& campo : qAsConst(campos)) {
            if (antes.IsEmpty(campo.first))
                continue;
            ZCDato valor;
            antes.GetCampo(campo.first, valor);
            ahora.SetCampo(campo.second, valor);
        }
        ZCConsulta(conexion, guardada.guarda, ahora.GetBuffer(), n);
    }
}

void ZCInstancias::RegeneraPendientes(ZCConexion& conexion)
{
    // Keys may read other tables: all of them are there now.
    for (const TablaGuardada* guardada : qAsConst(m_porRegenerar)) {
        ZCAccesoDatos acceso(m_servidor, conexion, {});
        acceso.Tabla(guardada->tabla).RegeneraIndices();
    }
    m_porRegenerar.clear();
}
