/*
 * Turns raw X events into flat records, asks the server's keyboard map what a key writes, and
 * sends records on as core events. The constructor opens the connection and fetches the extension
 * number and the two atoms that Lee compares with. These numbers hold for the whole server, so
 * they also fit events that another connection has received. Sending works on the 32 bytes in
 * `crudo`, which Lee has brought into core form, whether the mouse was told of by the core or by
 * XInput 2.
 */
#include "devgui/shell/SucesosX.h"

#include <algorithm>
#include <memory>

#include <xcb/xinput.h>

namespace {

// Replies of xcb come from malloc and belong to the caller, so `delete` would be wrong for them.
struct Libera
{
    void operator()(void* respuesta) const { std::free(respuesta); }
};
template<class T>
using Respuesta = std::unique_ptr<T, Libera>;

// X tells of the wheel as buttons 4 to 7.
bool EsRueda(int boton) { return boton >= 4 && boton <= 7; }

} // namespace

// The window counts: a record sent elsewhere matches what Lee makes of it there only after
// PonVentana has named that window.
bool SucesoX::EsElMismo(const SucesoX& otro) const
{
    return clase == otro.clase && codigo == otro.codigo && hora == otro.hora && ventana == otro.ventana;
}

// Key, button and motion events have these fields in the same place, so one cast serves them. In a
// Cierre the same bytes are message data. The window inside `crudo` is left to Envia.
void SucesoX::PonVentana(quint32 otra, int xEnElla, int yEnElla)
{
    ventana = otra;
    auto* raton = reinterpret_cast<xcb_button_press_event_t*>(crudo);
    raton->event_x = qint16(xEnElla);
    raton->event_y = qint16(yEnElla);
}

SucesosX::SucesosX() : m_conexion(xcb_connect(nullptr, nullptr))
{
    // This answer belongs to the connection and must not be freed, unlike the replies held in
    // Respuesta.
    const xcb_query_extension_reply_t* entrada = xcb_get_extension_data(m_conexion, &xcb_input_id);
    // An extension number fits in a byte, so -1 matches no event and generic ones are then passed
    // over.
    m_entrada = entrada && entrada->present ? entrada->major_opcode : -1;
    m_protocolos = Atomo("WM_PROTOCOLS");
    m_cierre = Atomo("WM_DELETE_WINDOW");
}

SucesosX::~SucesosX() { xcb_disconnect(m_conexion); }

quint32 SucesosX::Atomo(const char* nombre) const
{
    // With `false` the server creates a name that it does not know yet, so 0 is left for a failed
    // request.
    const Respuesta<xcb_intern_atom_reply_t> atomo(xcb_intern_atom_reply(
        m_conexion, xcb_intern_atom(m_conexion, false, quint16(std::strlen(nombre)), nombre), nullptr));
    return atomo ? atomo->atom : 0;
}

bool SucesosX::HayPantallaTactil() const
{
    // Whoever does not know touches is not told of them.
    std::free(xcb_input_xi_query_version_reply(m_conexion, xcb_input_xi_query_version(m_conexion, 2, 2), nullptr));
    const Respuesta<xcb_input_xi_query_device_reply_t> aparatos(xcb_input_xi_query_device_reply(
        m_conexion, xcb_input_xi_query_device(m_conexion, XCB_INPUT_DEVICE_ALL), nullptr));
    if (!aparatos)
        return false;
    // Devices and classes differ in length, so the iterators must do the stepping. The cast to a
    // touch class holds only once the type has been compared.
    for (auto i = xcb_input_xi_query_device_infos_iterator(aparatos.get()); i.rem; xcb_input_xi_device_info_next(&i))
        for (auto c = xcb_input_xi_device_info_classes_iterator(i.data); c.rem; xcb_input_device_class_next(&c))
            if (c.data->type == XCB_INPUT_DEVICE_CLASS_TYPE_TOUCH &&
                reinterpret_cast<const xcb_input_touch_class_t*>(c.data)->mode == XCB_INPUT_TOUCH_MODE_DIRECT)
                return true;
    return false;
}

// What is not wanted comes back as Otra, but with `enviado` already filled in.
SucesoX SucesosX::Lee(const void* suceso) const
{
    // The server sets the top bit on events sent by programs: 0x84 is a button press, 4, that was
    // sent.
    constexpr int marcaEnviado = 0x80;
    SucesoX s;
    int tipo = static_cast<const xcb_generic_event_t*>(suceso)->response_type;
    s.enviado = tipo & marcaEnviado;
    tipo &= ~marcaEnviado;
    xcb_key_press_event_t comun; // those of the mouse are alike
    switch (tipo) {
    case XCB_KEY_PRESS:
    case XCB_KEY_RELEASE:
    case XCB_BUTTON_PRESS:
    case XCB_BUTTON_RELEASE:
    case XCB_MOTION_NOTIFY: std::memcpy(&comun, suceso, sizeof comun); break;
    case XCB_GE_GENERIC: {
        // Presses, releases and motion of XInput share one layout. Its key events lie below this
        // range and end as Otra.
        const auto* raton = static_cast<const xcb_input_button_press_event_t*>(suceso);
        if (raton->extension != m_entrada || raton->event_type < XCB_INPUT_BUTTON_PRESS ||
            raton->event_type > XCB_INPUT_MOTION)
            return s;
        comun = {};
        comun.response_type = quint8(raton->event_type); // the core has the same numbers for them
        comun.detail = raton->event_type == XCB_INPUT_MOTION ? 0 : quint8(raton->detail);
        comun.time = raton->time;
        comun.root = raton->root;
        comun.event = raton->event;
        // Positions are fixed point with 16 bits of fraction: 100.5 comes as 0x00648000, and the
        // shift leaves 100.
        comun.root_x = qint16(raton->root_x >> 16);
        comun.root_y = qint16(raton->root_y >> 16);
        comun.event_x = qint16(raton->event_x >> 16);
        comun.event_y = qint16(raton->event_y >> 16);
        // Bit n of the mask is button n, while the core state has button 1 at bit 8. Button 1 held
        // gives 0x2, then 1, then 0x100. Without mask words nothing may be read.
        const quint32 botones = raton->buttons_len ? *xcb_input_button_press_button_mask(raton) >> 1 & 0x1f : 0;
        comun.state = quint16((raton->mods.effective & 0xff) | botones << 8 | (raton->group.effective & 3) << 13);
        comun.same_screen = 1;
        break;
    }
    case XCB_CLIENT_MESSAGE: {
        const auto* mensaje = static_cast<const xcb_client_message_event_t*>(suceso);
        // The first word names the protocol and the second has the time. Other requests of the
        // window manager stay Otra.
        if (mensaje->type != m_protocolos || mensaje->data.data32[0] != m_cierre)
            return s;
        s.clase = SucesoX::Cierre;
        s.ventana = mensaje->window;
        s.hora = mensaje->data.data32[1];
        std::memcpy(s.crudo, mensaje, sizeof s.crudo);
        return s;
    }
    default: return s;
    }
    comun.response_type &= quint8(~marcaEnviado);
    static constexpr SucesoX::EClase clases[] = {SucesoX::Tecla, SucesoX::TeclaSuelta, SucesoX::Boton,
                                                 SucesoX::BotonSuelto, SucesoX::Movimiento};
    // The table follows the protocol's numbers from 2 to 6: a button release, 5, takes entry 3. A
    // mark left on the type would reach far beyond its end.
    const SucesoX::EClase clase = clases[comun.response_type - XCB_KEY_PRESS];
    if (clase != SucesoX::Movimiento && clase >= SucesoX::Boton && EsRueda(comun.detail))
        return s;
    s.clase = clase;
    s.codigo = comun.detail;
    s.hora = comun.time;
    s.ventana = comun.event;
    s.x = comun.root_x;
    s.y = comun.root_y;
    std::memcpy(s.crudo, &comun, sizeof s.crudo);
    return s;
}

void SucesosX::Envia(SucesoX suceso, quint32 ventana) const
{
    // In a close message the bytes of `event` hold the WM_DELETE_WINDOW atom, so writing there
    // would spoil it.
    if (suceso.clase != SucesoX::Cierre)
        reinterpret_cast<xcb_key_press_event_t*>(suceso.crudo)->event = ventana;
    // The window may have gone meanwhile.
    const auto enviado = xcb_send_event_checked(m_conexion, false, ventana, XCB_EVENT_MASK_NO_EVENT, suceso.crudo);
    // An error of a checked request would be kept until somebody fetched it. This drops it without
    // waiting for the server.
    xcb_discard_reply(m_conexion, enviado.sequence);
    xcb_flush(m_conexion);
}

quint32 SucesosX::GetVentanaConTeclado() const
{
    const Respuesta<xcb_get_input_focus_reply_t> foco(
        xcb_get_input_focus_reply(m_conexion, xcb_get_input_focus(m_conexion), nullptr));
    // Without a window manager it falls back to the background when a dialog closes.
    const xcb_window_t fondo = xcb_setup_roots_iterator(xcb_get_setup(m_conexion)).data->root;
    // The background and a failed request both give 0; the server's own 1, focus follows the
    // pointer, passes through.
    return foco && foco->focus != fondo ? foco->focus : 0;
}

void SucesosX::DaTeclado(quint32 ventana) const
{
    // Checking waits for the server's answer, which is why the focus has moved on return. An
    // error, as for a window not visible, is dropped.
    std::free(xcb_request_check(
        m_conexion, xcb_set_input_focus_checked(m_conexion, XCB_INPUT_FOCUS_PARENT, ventana, XCB_CURRENT_TIME)));
}

bool SucesosX::EsEscape(int codigo) const { return Escribe(codigo, 0xff1b); }
bool SucesosX::EsRetorno(int codigo) const { return Escribe(codigo, 0xff0d) || Escribe(codigo, 0xff8d); }
bool SucesosX::EsSuprimir(int codigo) const { return Escribe(codigo, 0xffff); }

bool SucesosX::EsModificador(int codigo) const
{
    const std::vector<quint32> letras = GetLetras(codigo);
    // Only what the key writes alone is looked at. 0xfe03, the shift to the third level, lies
    // outside the range and is named apart.
    return !letras.empty() && ((letras[0] >= 0xffe1 && letras[0] <= 0xffee) || letras[0] == 0xfe03);
}

static int GetEstado(const SucesoX& tecla)
{
    return reinterpret_cast<const xcb_key_press_event_t*>(tecla.crudo)->state;
}

bool SucesosX::ConAlt(const SucesoX& tecla) { return GetEstado(tecla) & XCB_MOD_MASK_1; }

bool SucesosX::EsLetra(const SucesoX& tecla) const
{
    const int estado = GetEstado(tecla);
    const std::vector<quint32> letras = GetLetras(tecla.codigo);
    if (letras.empty() || estado & (XCB_MOD_MASK_CONTROL | XCB_MOD_MASK_1 | XCB_MOD_MASK_4))
        return false;
    constexpr quint32 espacio = 0x20, mandos = 0xfe00, unicode = 0x1000000;
    const auto esDeTeclado = [](quint32 letra) { return letra >= 0xffaa && letra <= 0xffb9; }; // digits and signs
    // Keys of the number pad may have a cursor movement first and the digit second. With 0xff95
    // and 0xffb7, the key is a 7 only while Num Lock, usually modifier 2, is on.
    return (letras[0] > espacio && letras[0] < mandos) || letras[0] >= unicode || esDeTeclado(letras[0]) ||
           (estado & XCB_MOD_MASK_2 && letras.size() > 1 && esDeTeclado(letras[1]));
}

quint32 SucesosX::GetSimbolo(const SucesoX& tecla) const
{
    const int estado = GetEstado(tecla);
    const std::vector<quint32> letras = GetLetras(tecla.codigo);
    // A key without a second symbol has 0 there, and then Shift keeps the first. The result serves
    // as index, 0 or 1.
    const bool conMayusculas = estado & XCB_MOD_MASK_SHIFT && letras.size() > 1 && letras[1];
    return letras.empty() || estado & (XCB_MOD_MASK_CONTROL | XCB_MOD_MASK_1 | XCB_MOD_MASK_4) ? 0
                                                                                               : letras[conMayusculas];
}

bool SucesosX::Escribe(int codigo, quint32 letra) const
{
    const std::vector<quint32> letras = GetLetras(codigo);
    return std::find(letras.begin(), letras.end(), letra) != letras.end();
}

std::vector<quint32> SucesosX::GetLetras(int codigo) const
{
    // One key is asked for, so the whole list is its own: alone, with Shift, then further levels
    // or groups. It is fetched anew at each call, so a changed layout counts at once.
    const Respuesta<xcb_get_keyboard_mapping_reply_t> mapa(xcb_get_keyboard_mapping_reply(
        m_conexion, xcb_get_keyboard_mapping(m_conexion, xcb_keycode_t(codigo), 1), nullptr));
    if (!mapa)
        return {};
    const xcb_keysym_t* letras = xcb_get_keyboard_mapping_keysyms(mapa.get());
    return {letras, letras + xcb_get_keyboard_mapping_keysyms_length(mapa.get())};
}
