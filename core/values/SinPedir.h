#pragma once

/// While it lives, this thread works by itself: a clock, a colleague's change or a refresh has set it off, and nobody
/// at the screen has ordered it. What fails then is told when the user next asks for something, and no list changes
/// under his hands. Work in the background that somebody has started is no such work, and neither is what happens
/// meanwhile while events are let through.
class SinPedir
{
public:
    SinPedir();
    ~SinPedir();
    SinPedir(const SinPedir&) = delete;
    SinPedir& operator=(const SinPedir&) = delete;

    static bool EnEsteHilo();

    /// Stands around what people have ordered in the midst of such work, as in a dialog that it opens.
    class Pedido
    {
    public:
        Pedido();
        ~Pedido();
        Pedido(const Pedido&) = delete;
        Pedido& operator=(const Pedido&) = delete;

        /// Whether a dialog that opens now does so while people are at something else.
        static bool Irrumpe();

    private:
        const int m_irrumpia, m_antes;
    };

    /// Stands around runs. Half of one is of no use, and nobody does it again: it waits for a server that is slow.
    class Entero
    {
    public:
        Entero();
        ~Entero();
        Entero(const Entero&) = delete;
        Entero& operator=(const Entero&) = delete;

        static bool EnEsteHilo();

    private:
        const int m_antes;
    };

private:
    const int m_antes;
};
