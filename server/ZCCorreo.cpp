#include "server/ZCCorreo.h"

void ZCCorreo::Deja(ZCConexion& conexion, quint32 usuario, const ZCZatpMail& mensaje)
{
    QByteArray datos;
    QDataStream s(&datos, QIODevice::WriteOnly);
    s.setVersion(VersionFlujo);
    mensaje.SaveBinary(s);
    ZCConsulta(conexion,
               QStringLiteral("INSERT INTO correo (usuario, orden, datos) "
                              "SELECT ?, COALESCE(MAX(orden), 0) + 1, ? FROM correo WHERE usuario=?"),
               usuario, datos, usuario);
}

QList<ZCZatpMail> ZCCorreo::Intercambia(quint32 usuario, const QList<ZCZatpMail>& enviados)
{
    const auto hay = [usuario](ZCConexion& conexion) {
        return ZCConsulta(conexion, QStringLiteral("SELECT 1 FROM correo WHERE usuario=? LIMIT 1"), usuario)
            .Siguiente();
    };
    // Every client asks every few seconds, and mostly for nothing.
    if (enviados.isEmpty() && !hay(ZCBaseDatos::Lectura(m_base)))
        return {};

    ZUser remitente;
    m_usuarios.Busca(usuario, remitente);
    ZCBaseDatos::Escritura escritura(m_base);
    for (ZCZatpMail mensaje : enviados) {
        ZUser destinatario;
        if (!m_usuarios.Busca(mensaje.m_destinatario.m_usuario, destinatario))
            continue;
        mensaje.m_remitente.m_usuario = remitente.m_nombre;
        Deja(escritura, destinatario.m_codigo, mensaje);
    }
    QList<ZCZatpMail> recibidos;
    {
        ZCConsulta filas(escritura, QStringLiteral("SELECT datos FROM correo WHERE usuario=? ORDER BY orden"), usuario);
        while (filas.Siguiente()) {
            const QByteArray datos = filas.Bytes(0);
            QDataStream s(datos);
            s.setVersion(VersionFlujo);
            ZCZatpMail mensaje;
            if (mensaje.LoadBinary(s))
                recibidos.append(mensaje);
        }
    }
    ZCConsulta(escritura, QStringLiteral("DELETE FROM correo WHERE usuario=?"), usuario);
    escritura.Confirma();
    return recibidos;
}
