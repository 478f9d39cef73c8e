/*
 * Starts an X server as a child process, acts as its window manager from a thread, and sends keys
 * and clicks to whatever has the keyboard there. Empieza has to come first: it learns the
 * display's name, which the other methods of the object use to connect or to set DISPLAY. Input
 * goes by xdotool, or in Lee straight to the server as XTEST requests. PideCierre and
 * AbreOtroPrograma are static and take the display from the environment, so they belong in a
 * process started with GetEntorno. The manager thread lives exactly as long as its connection to
 * the server.
 */
#pragma once

#include <QElapsedTimer>
#include <QHash>
#include <QProcess>
#include <QSet>
#include <QStandardPaths>
#include <QThread>

#include <memory>
#include <thread>

#include <sys/uio.h>
#include <xcb/xcb.h>
#include <xcb/xcbext.h>

/// For tests: a display of its own on which somebody works with real keys and a real mouse. Windows get the keyboard as
/// from a desktop: when they open, and when the one over them closes.
class Escritorio
{
public:
    ~Escritorio()
    {
        // The server has to go first. Its end breaks the connection of GestionaVentanas, whose
        // wait then returns null and lets the thread finish; a join before that would wait for
        // ever.
        m_servidor.terminate();
        m_servidor.waitForFinished();
        // There is no thread when Empieza has returned false or was not called, and joining such a
        // one throws.
        if (m_gestor.joinable())
            m_gestor.join();
    }

    /// False without the programs that it needs.
    bool Empieza(const char* pantalla = "1280x900x24") { return Empieza("Xvfb", {"-screen", "0", pantalla}); }
    /// On another X server.
    bool Empieza(const QString& programa, const QStringList& argumentos)
    {
        // With -displayfd the server picks a free display by itself and writes its number to
        // standard output once it accepts connections, so several tests can run side by side.
        m_servidor.start(programa, QStringList{"-displayfd", "1", "-nolisten", "tcp"} + argumentos);
        if (QStandardPaths::findExecutable("xdotool").isEmpty() || !m_servidor.waitForStarted())
            return false;
        // Goes on until a whole line is there. The wait fails when the server ends or is silent
        // for a minute, and then the line read below is empty.
        while (!m_servidor.canReadLine() && m_servidor.waitForReadyRead(60000)) {
        }
        // "99" and a line end become ":99". A lone colon means that no number came.
        m_pantalla = ':' + m_servidor.readLine().trimmed();
        if (m_pantalla.size() == 1)
            return false;
        // The thread gets its own copy of the name, so it does not share the member with the test.
        m_gestor = std::thread([pantalla = m_pantalla] { GestionaVentanas(pantalla); });
        return true;
    }
    const QByteArray& GetPantalla() const { return m_pantalla; }

    /// The keys for a text; '\v' steps down.
    static QStringList Teclas(const QString& texto)
    {
        // Names as xdotool knows them. Other characters stand for themselves: "a b" gives "a",
        // "space", "b".
        static const QHash<QChar, QString> nombres{{' ', "space"},   {'\t', "Tab"},  {'\v', "ctrl+Down"},
                                                   {'\n', "Return"}, {'-', "minus"}, {'.', "period"},
                                                   {',', "comma"},   {'/', "slash"}, {'@', "at"}};
        QStringList teclas;
        for (const QChar letra : texto)
            teclas << nombres.value(letra, letra);
        return teclas;
    }
    /// The way a person would, by `xdotool`.
    bool Haz(const QStringList& ordenes) const { return Ejecuta("xdotool", ordenes); }
    bool Teclea(const QStringList& teclas, int ms) const
    {
        return Haz(QStringList{"key", "--delay", QString::number(ms)} + teclas);
    }
    /// As a scanner does: digits, and Return. X has the whole code before it gives the first key, also on a busy
    /// machine.
    bool Lee(const QString& codigo, int ms = 0) const
    {
        xcb_connection_t* x = xcb_connect(m_pantalla.constData(), nullptr);
        const xcb_setup_t* ajuste = xcb_get_setup(x);
        // The table has one row for each key code from min_keycode on, with keysyms_per_keycode
        // entries in a row. With codes from 8 to 255 that is 248 rows, which still fits the eight
        // bits of the request.
        auto* teclado = xcb_get_keyboard_mapping_reply(
            x, xcb_get_keyboard_mapping(x, ajuste->min_keycode, quint8(ajuste->max_keycode - ajuste->min_keycode + 1)),
            nullptr);
        const xcb_keysym_t* simbolos = xcb_get_keyboard_mapping_keysyms(teclado);
        const int teclas = xcb_get_keyboard_mapping_keysyms_length(teclado) / teclado->keysyms_per_keycode;
        constexpr xcb_keysym_t retorno = 0xff0d;
        int antes = -1;
        for (const QChar letra : codigo + '\n') {
            // For the digits the symbol is the character's own code; Return has a symbol outside
            // that range.
            const xcb_keysym_t simbolo = letra == '\n' ? retorno : letra.unicode();
            int tecla = 0;
            // Looks only at the first entry of each row, which is the key without Shift. So the
            // code must consist of characters that need no Shift.
            while (tecla < teclas && simbolos[tecla * teclado->keysyms_per_keycode] != simbolo)
                ++tecla;
            const auto codigoX = quint8(ajuste->min_keycode + tecla);
            // With ms at 0, "11" is sent with waits of 0 and 1. No row has the index -1, so the
            // first key never counts as a repeat.
            const int otraVez = tecla == antes; // at the same time it would count as held
            Finge(x, XCB_KEY_PRESS, codigoX, quint32(qMax(ms, otraVez)));
            Finge(x, XCB_KEY_RELEASE, codigoX, 0);
            antes = tecla;
        }
        std::free(teclado);
        // The server handles the requests of one connection in order, so this answer also says
        // that the keys were taken. Asking for it sends out what was still buffered, and a broken
        // connection gives null.
        auto* hecho = xcb_get_input_focus_reply(x, xcb_get_input_focus(x), nullptr); // behind the last key
        const bool bien = hecho;
        std::free(hecho);
        xcb_disconnect(x);
        return bien;
    }
    bool Clic(const QString& lugar, int veces = 1, int boton = 1) const
    {
        // "100 200" becomes two arguments of mousemove, so the place is in pixels of the display,
        // with one space between the numbers.
        return Haz(QStringList{"mousemove"} + lugar.split(' ') +
                   QStringList{"click", "--repeat", QString::number(veces), "--delay", "60", QString::number(boton)});
    }
    bool Ejecuta(const QString& programa, const QStringList& argumentos) const
    {
        QProcess proceso;
        proceso.setProcessEnvironment(GetEntorno());
        proceso.setProcessChannelMode(QProcess::ForwardedChannels);
        proceso.start(programa, argumentos);
        // Waits without limit. A program that could not start counts as failed, as does any exit
        // code but 0.
        return proceso.waitForFinished(-1) && proceso.exitCode() == 0;
    }
    QProcessEnvironment GetEntorno() const
    {
        QProcessEnvironment entorno = QProcessEnvironment::systemEnvironment();
        entorno.insert("DISPLAY", QString::fromLatin1(m_pantalla));
        entorno.remove("QT_QPA_PLATFORM"); // the program chooses
        return entorno;
    }

    /// The window that lies over all others, when there is something to be seen in it; 0 otherwise.
    quint32 GetVentanaPintada() const
    {
        xcb_connection_t* x = xcb_connect(m_pantalla.constData(), nullptr);
        const auto libera = [](void* respuesta) { std::free(respuesta); };
        const std::unique_ptr<xcb_query_tree_reply_t, decltype(libera)> arbol(
            xcb_query_tree_reply(x, xcb_query_tree(x, xcb_setup_roots_iterator(xcb_get_setup(x)).data->root), nullptr),
            libera);
        // The server lists children from the lowest to the highest, so the last viewable one lies
        // on top.
        xcb_window_t arriba = 0;
        for (int i = 0; i < xcb_query_tree_children_length(arbol.get()); ++i) {
            const xcb_window_t hija = xcb_query_tree_children(arbol.get())[i];
            const std::unique_ptr<xcb_get_window_attributes_reply_t, decltype(libera)> atributos(
                xcb_get_window_attributes_reply(x, xcb_get_window_attributes(x, hija), nullptr), libera);
            if (atributos && atributos->map_state == XCB_MAP_STATE_VIEWABLE)
                arriba = hija;
        }
        // Fails when the window is 0 or does not contain these 100 by 60 pixels. Then no colours
        // are collected and the result is 0.
        const std::unique_ptr<xcb_get_image_reply_t, decltype(libera)> foto(
            xcb_get_image_reply(x, xcb_get_image(x, XCB_IMAGE_FORMAT_Z_PIXMAP, arriba, 0, 0, 100, 60, ~0U), nullptr),
            libera);
        QSet<quint32> colores;
        if (foto) {
            const auto* puntos = reinterpret_cast<const quint32*>(xcb_get_image_data(foto.get()));
            for (int i = 0; i < xcb_get_image_data_length(foto.get()) / 4; ++i)
                colores.insert(puntos[i]);
        }
        // A bare background has one colour, and with something plain on it two; only from the
        // third on does the window count as painted.
        const quint32 ventana = colores.size() > 2 ? arriba : 0;
        xcb_disconnect(x);
        return ventana;
    }
    /// What the cross in a window's frame does, to the one that has the keyboard. For a process on the display.
    static int PideCierre()
    {
        xcb_connection_t* x = xcb_connect(nullptr, nullptr);
        const auto atomo = [x](const char* nombre) {
            auto* respuesta =
                xcb_intern_atom_reply(x, xcb_intern_atom(x, false, quint16(qstrlen(nombre)), nombre), nullptr);
            const xcb_atom_t hallado = respuesta ? respuesta->atom : 0;
            std::free(respuesta);
            return hallado;
        };
        auto* foco = xcb_get_input_focus_reply(x, xcb_get_input_focus(x), nullptr);
        // The usual message between a window manager and a program: WM_PROTOCOLS as type, and the
        // wish to close as its first value. The program may still ask or refuse.
        xcb_client_message_event_t mensaje{};
        mensaje.response_type = XCB_CLIENT_MESSAGE;
        mensaje.format = 32;
        mensaje.window = foco->focus;
        mensaje.type = atomo("WM_PROTOCOLS");
        mensaje.data.data32[0] = atomo("WM_DELETE_WINDOW");
        // With an empty event mask the message goes to the client that created the window,
        // whatever events it has chosen.
        xcb_send_event(x, false, foco->focus, XCB_EVENT_MASK_NO_EVENT, reinterpret_cast<const char*>(&mensaje));
        std::free(foco);
        // Who leaves at once may not be heard.
        std::free(xcb_get_input_focus_reply(x, xcb_get_input_focus(x), nullptr));
        xcb_disconnect(x);
        return 0;
    }

    /// A window of somebody else, which has the keyboard until it ends. For a process on the display.
    static int AbreOtroPrograma()
    {
        xcb_connection_t* x = xcb_connect(nullptr, nullptr);
        const xcb_screen_t* pantalla = xcb_setup_roots_iterator(xcb_get_setup(x)).data;
        const xcb_window_t ventana = xcb_generate_id(x);
        xcb_create_window(x, XCB_COPY_FROM_PARENT, ventana, pantalla->root, 0, 0, 200, 100, 0,
                          XCB_WINDOW_CLASS_INPUT_OUTPUT, pantalla->root_visual, 0, nullptr);
        // Here GestionaVentanas receives the request, shows the window and gives it the keyboard.
        xcb_map_window(x, ventana);
        xcb_flush(x);
        // Events are only thrown away. The loop ends when the connection breaks, so whoever
        // started the process has to end it or the server.
        while (xcb_generic_event_t* suceso = xcb_wait_for_event(x))
            std::free(suceso);
        return 0;
    }

private:
    /// A key goes down or up, so long after what was sent before.
    static void Finge(xcb_connection_t* x, quint8 suceso, quint8 tecla, quint32 ms)
    {
        // Laid out as the request goes over the wire, 36 bytes without gaps, so neither order nor
        // types may change. The library fills in the first three fields; what is not set below
        // stays zero.
        struct
        {
            quint8 grupo, orden;
            quint16 largo;
            quint8 suceso, tecla;
            quint16 libre;
            quint32 ms, raiz, libres[2];
            qint16 x, y;
            quint8 tambienLibres[7], aparato;
        } pide{};
        pide.suceso = suceso;
        pide.tecla = tecla;
        pide.ms = ms;
        // Static because the library keeps its number for the extension in this object.
        static xcb_extension_t xtest{"XTEST", 0};
        constexpr quint8 fakeInput = 2;
        const xcb_protocol_request_t que{1, &xtest, fakeInput, 1};
        iovec partes[3]{{}, {}, {&pide, sizeof pide}}; // the first two are for the library
        // One part is announced, and the pointer goes to the third, since the library writes into
        // the two before it. Nothing is flushed here; the question at the end of Lee does that.
        xcb_send_request(x, 0, partes + 2, &que);
    }
    static void GestionaVentanas(const QByteArray& pantalla)
    {
        xcb_connection_t* x = xcb_connect(pantalla.constData(), nullptr);
        const xcb_window_t raiz = xcb_setup_roots_iterator(xcb_get_setup(x)).data->root;
        // The redirection makes this client the window manager: the wishes of others to show or
        // move a window arrive here as events, and nothing happens unless this loop carries them
        // out.
        const quint32 avisos = XCB_EVENT_MASK_SUBSTRUCTURE_REDIRECT | XCB_EVENT_MASK_SUBSTRUCTURE_NOTIFY;
        xcb_change_window_attributes(x, raiz, XCB_CW_EVENT_MASK, &avisos);
        xcb_flush(x);
        QVector<xcb_window_t> ventanas; // the last one has the keyboard
        while (xcb_generic_event_t* suceso = xcb_wait_for_event(x)) {
            const auto da = [&] {
                if (!ventanas.isEmpty())
                    xcb_set_input_focus(x, XCB_INPUT_FOCUS_PARENT, ventanas.last(), XCB_CURRENT_TIME);
            };
            // The highest bit only marks events that another client has sent.
            switch (suceso->response_type & 0x7f) {
            case XCB_MAP_REQUEST:
                ventanas.append(reinterpret_cast<xcb_map_request_event_t*>(suceso)->window);
                // Shown before it gets the keyboard, because X refuses the focus to a window that
                // cannot be seen.
                xcb_map_window(x, ventanas.last());
                da();
                break;
            case XCB_UNMAP_NOTIFY:
                // Menus and the like, which open without asking the manager, are not in the list;
                // when they close, the keyboard stays where it is.
                if (ventanas.removeAll(reinterpret_cast<xcb_unmap_notify_event_t*>(suceso)->window)) {
                    // Until then X gives the keys to nobody.
                    QThread::msleep(40);
                    da();
                }
                break;
            case XCB_CONFIGURE_REQUEST: {
                const auto* pide = reinterpret_cast<xcb_configure_request_event_t*>(suceso);
                const quint32 valores[] = {quint32(pide->x), quint32(pide->y), pide->width, pide->height};
                // X expects only the values whose bits are set, in the order of the bits. A mask
                // of 12 gives width and height alone. Border and stacking are cut off with 0xf.
                QVector<quint32> pedidos;
                for (int i = 0; i < 4; ++i)
                    if (pide->value_mask & 1 << i)
                        pedidos.append(valores[i]);
                xcb_configure_window(x, pide->window, pide->value_mask & 0xf, pedidos.constData());
                break;
            }
            default: break;
            }
            std::free(suceso);
            xcb_flush(x);
        }
        xcb_disconnect(x);
    }

    QProcess m_servidor;
    // A colon and the number, such as ":99"; empty before Empieza.
    QByteArray m_pantalla;
    std::thread m_gestor;
};
