/*
 * Carries a file over a socket in compressed blocks, so that neither end needs all of it in
 * memory. EnviaBloques cuts and packs, RecibeBloques reads a length and then that many bytes until
 * the length is 0.
 */
#include "core/protocol/BloquesFichero.h"

#include "core/protocol/ZCZatpBlockingSocket.h"

#include <QIODevice>
#include <QtEndian>

bool EnviaBloques(ZCZatpBlockingSocket& socket, QIODevice& origen)
{
    constexpr qint64 maximoBloque = 8 << 20; // both ends hold it twice
    // 20 MiB go as 8, 8 and 4; an empty rest sends only the 0.
    for (qint64 queda = origen.size() - origen.pos(); queda > 0;) {
        const int n = int(qMin(queda, maximoBloque));
        const QByteArray bloque = origen.read(n);
        if (bloque.size() != n)
            return false;
        socket.AddToEnvio(qCompress(bloque));
        queda -= n;
    }
    socket.AddToEnvio(0u);
    return true;
}

bool RecibeBloques(ZCZatpBlockingSocket& socket, QIODevice* destino, quint32 maximoBloque)
{
    constexpr quint32 cabecera = 4; // the length of what is packed
    constexpr int segundos = 60;
    bool bien = true;
    QByteArray bloque, datos;
    for (quint32 n = 0; socket.ReadResponse(n), n > 0;) {
        // Checked before the buffer grows, and so that the four bytes read below exist.
        if (n < cabecera || n > maximoBloque)
            ZCZatpBlockingSocket::LanzaDatosDanados();
        bloque.resize(int(n));
        socket.ReadResponse(bloque.data(), int(n), segundos);
        // The block has been read already, so skipping it keeps the link in step.
        if (!destino || !bien)
            continue;
        if (qFromBigEndian<quint32>(bloque.constData()) > maximoBloque || !Descomprime(bloque, datos))
            ZCZatpBlockingSocket::LanzaDatosDanados();
        bien = destino->write(datos) == datos.size();
    }
    return bien;
}
