#pragma once

#include <QtGlobal>

#include <cstring>
#include <vector>

struct xcb_connection_t;

/// What somebody does with keyboard and mouse, and the "close" of the window manager, in the 32 bytes in which X tells
/// it and can be asked to send it again.
struct SucesoX
{
    enum EClase { Otra, Tecla, TeclaSuelta, Boton, BotonSuelto, Movimiento, Cierre };

    EClase clase = Otra;
    int codigo = 0;       ///< of the key or button
    quint32 hora = 0;     ///< of the X server, in milliseconds
    quint32 ventana = 0;  ///< where X has sent it
    int x = 0, y = 0;     ///< on the screen
    bool enviado = false; ///< by a program, as `SucesosX::Envia` does
    alignas(4) char crudo[32] = {};

    bool EsPulsacion() const { return clase == Tecla || clase == Boton; }
    bool EsSuelta() const { return clase == TeclaSuelta || clase == BotonSuelto; }
    bool EsDeTeclado() const { return clase == Tecla || clase == TeclaSuelta; }
    /// What it releases.
    EClase GetPulsacion() const { return clase == TeclaSuelta ? Tecla : Boton; }
    /// But for where it goes, and the marks that X sets itself.
    bool EsElMismo(const SucesoX& otro) const;
    /// It goes to another window, at this place in it.
    void PonVentana(quint32 otra, int xEnElla, int yEnElla);
};

/// A connection to the X server beside Qt's own, to read what its events say, and to send them again.
class SucesosX
{
public:
    SucesosX();
    ~SucesosX();
    SucesosX(const SucesosX&) = delete;
    SucesosX& operator=(const SucesosX&) = delete;

    /// Not a pad beside the keyboard, on which people move a pointer.
    bool HayPantallaTactil() const;
    SucesoX Lee(const void* suceso) const;
    void Envia(SucesoX suceso, quint32 ventana) const;
    /// 0 and 1 are no window.
    quint32 GetVentanaConTeclado() const;
    /// It has it when this comes back.
    void DaTeclado(quint32 ventana) const;
    /// By the keyboard map of this moment.
    bool EsEscape(int codigo) const;
    bool EsRetorno(int codigo) const;
    bool EsSuprimir(int codigo) const;
    /// It does nothing alone, such as Shift.
    bool EsModificador(int codigo) const;
    /// A command by the letter of a button or menu.
    static bool ConAlt(const SucesoX& tecla);
    /// A letter, digit or sign, and not a command with Control or Alt.
    bool EsLetra(const SucesoX& tecla) const;
    /// What it writes, as X calls it; 0 for a command with Control or Alt.
    quint32 GetSimbolo(const SucesoX& tecla) const;

private:
    /// What it writes, alone and with others.
    std::vector<quint32> GetLetras(int codigo) const;
    bool Escribe(int codigo, quint32 letra) const;
    quint32 Atomo(const char* nombre) const;

    xcb_connection_t* m_conexion;
    int m_entrada = 0; ///< number of the extension that tells of the mouse
    quint32 m_protocolos = 0, m_cierre = 0;
};
