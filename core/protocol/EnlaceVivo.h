#pragma once

#include <QtGlobal>

#include <netinet/in.h>
#include <netinet/tcp.h>
#include <sys/socket.h>

/// A machine or network that has gone says nothing more: after half a minute of silence the link has ended. One at work
/// may take its time, as its system answers for it.
inline void VigilaEnlace(qintptr descriptor)
{
    const auto pon = [descriptor](int nivel, int opcion, int valor) {
        ::setsockopt(int(descriptor), nivel, opcion, &valor, sizeof valor);
    };
    pon(SOL_SOCKET, SO_KEEPALIVE, 1);
    pon(IPPROTO_TCP, TCP_KEEPIDLE, 15);
    pon(IPPROTO_TCP, TCP_KEEPINTVL, 5);
    pon(IPPROTO_TCP, TCP_KEEPCNT, 3);
}

/// The same while something that was sent has not arrived, when no question is asked.
inline void VigilaEnvios(qintptr descriptor)
{
    constexpr int ms = 30000;
    ::setsockopt(int(descriptor), IPPROTO_TCP, TCP_USER_TIMEOUT, &ms, sizeof ms);
}
