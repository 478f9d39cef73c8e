#pragma once

/// While it lives, this thread works by itself: a clock, a colleague's change or a refresh has set it off, and nobody
/// at the screen has ordered it. What fails then is told when the user next asks for something, and no list changes
/// under his hands. Work in the background that somebody has started is no such work.
class SinPedir
{
public:
    SinPedir();
    ~SinPedir();
    SinPedir(const SinPedir&) = delete;
    SinPedir& operator=(const SinPedir&) = delete;

    static bool EnEsteHilo();

    /// Stands around what people do in the midst of such work, as in a dialog that it has opened: that they have
    /// ordered.
    class Pedido
    {
    public:
        Pedido();
        ~Pedido();
        Pedido(const Pedido&) = delete;
        Pedido& operator=(const Pedido&) = delete;

    private:
        const int m_antes;
    };
};
