#include "core/protocol/BloquesFichero.h"

#include "core/protocol/ZCZatpBlockingSocket.h"

#include <QIODevice>

bool EnviaBloques(ZCZatpBlockingSocket& socket, QIODevice& origen)
{
    constexpr qint64 maximoBloque = 64 << 20; // smaller files go as one block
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

bool RecibeBloques(ZCZatpBlockingSocket& socket, QIODevice* destino)
{
    bool bien = true;
    QByteArray bloque, datos;
    while (socket.ReadResponse(bloque), !bloque.isEmpty()) {
        if (!Descomprime(bloque, datos))
            ZCZatpBlockingSocket::LanzaDatosDanados();
        if (destino && bien)
            bien = destino->write(datos) == datos.size();
    }
    return bien;
}
