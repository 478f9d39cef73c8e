/*
 * Sends files over a blocking link and stores them at the other end. A file travels as a byte 1,
 * its name, its size and its bytes. A byte 0 where the next 1 would stand ends the series, so
 * EnviaFinFicherosAdjuntos has to follow the last file, even when there was none.
 */
#include "core/protocol/FicherosAdjuntos.h"

#include "core/protocol/ZCZatpBlockingSocket.h"
#include "core/values/Reemplaza.h"
#include "core/values/RutaSegura.h"

#include <QDir>
#include <QSaveFile>

namespace {

constexpr int bloque = 64 * 1024;

}

bool EnviaFicheroAdjunto(ZCZatpBlockingSocket& socket, const QString& nombre, const QString& path)
{
    QFile fichero(path);
    if (!fichero.open(QIODevice::ReadOnly))
        return false;
    quint64 queda = quint64(fichero.size());
    socket.AddToEnvio(1, 1);
    socket.AddToEnvio(nombre);
    socket.AddToEnvio(queda);
    while (queda > 0) {
        // The last block is the shorter one: 150000 bytes go as 65536, 65536 and 18928.
        const int n = int(qMin<quint64>(queda, bloque));
        const QByteArray bytes = fichero.read(n);
        // The size is on its way: only a broken link tells the peer that the file has lost bytes since.
        if (bytes.size() != n)
            ZCZatpBlockingSocket::LanzaDatosDanados();
        socket.AddToEnvio(bytes.constData(), n);
        queda -= quint64(n);
    }
    return true;
}

void EnviaFinFicherosAdjuntos(ZCZatpBlockingSocket& socket) { socket.AddToEnvio(0, 1); }

void RecibeFicherosAdjuntos(ZCZatpBlockingSocket& socket, const QString& carpeta)
{
    constexpr int segundos = 60;
    char hay = 0;
    while (socket.ReadResponse(&hay, 1, segundos), hay != 0) {
        QString nombre, path;
        unsigned long long queda = 0;
        socket.ReadResponse(nombre);
        socket.ReadResponse(queda);
        QSaveFile fichero;
        bool bien = !carpeta.isEmpty() && RutaSegura(carpeta, nombre, path) && QDir().mkpath(carpeta);
        if (bien) {
            fichero.setFileName(path);
            bien = fichero.open(QIODevice::WriteOnly);
        }
        QByteArray bytes(bloque, Qt::Uninitialized);
        while (queda > 0) {
            const int n = int(qMin<unsigned long long>(queda, bloque));
            socket.ReadResponse(bytes.data(), n, segundos);
            // After a failure nothing more is written, but the bytes are still taken from the
            // link, or the next mark would be read out of this file's contents.
            bien = bien && fichero.write(bytes.constData(), n) == n;
            queda -= unsigned(n);
        }
        // Skipped after a failure: QSaveFile then drops what it has written, and an older file of
        // that name stays.
        if (bien)
            Reemplaza(fichero);
    }
}
