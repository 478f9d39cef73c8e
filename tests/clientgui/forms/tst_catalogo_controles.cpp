/*
 * Takes each type of control in a table of rows through two tests. initTestCase starts the bench
 * and puts shared parts into m_caja: pages, SVG controls and a film on disk. Each row then builds
 * a form around its control, lets Completa add what the type needs, and opens it with Abre. One
 * test checks places, and that tabbing and accepting change nothing; the other ties each offered
 * signal to a handler that shows a message and waits for those messages. Both read m_mensajes,
 * which onMensaje fills and which they empty before they open a form.
 */
#include "core/kinds/EventoConnect.h"
#include "core/kinds/Formulario.h"
#include "core/kinds/Subcontrol.h"
#include "core/kinds/Svg.h"
#include "core/kinds/Svgcontrol.h"
#include "core/values/ZCEnumList.h"
#include "devgui/designers/canvas/ZCFormulario.h"
#include "devgui/designers/controls/ZCCtrlBase.h"
#include "examples/ribera/Vistas.h"
#include "tests/clientgui/forms/BancoFormularios.h"

/// A page for each type of control, with its variants side by side, on a stored record and on a new one. With FOTOS,
/// they can be looked at; OSCURO=1 and QT_SCALE_FACTOR=2 show them in other ways.
class tst_catalogo_controles : public QObject, private BancoFormularios
{
    Q_OBJECT
private slots:
    void initTestCase();
    void cleanupTestCase() { Termina(); }
    void cadaTipoSeMuestraYNoCambiaNada_data();
    void cadaTipoSeMuestraYNoCambiaNada();
    // Both tests share one table, so a type added there is also tried for its signals.
    void cadaSenalQueSeOfreceSuena_data() { cadaTipoSeMuestraYNoCambiaNada_data(); }
    void cadaSenalQueSeOfreceSuena();

    // Empty texts are dropped because the tests take a list that is not empty as a complaint.
    void onMensaje(const QString& texto, int)
    {
        if (!texto.isEmpty() && !texto.startsWith("Cargando")) // pages say so in the status line
            m_mensajes << texto;
    }

private:
    /// What a control shows besides a field: pages, pictures, menus, other views.
    void Completa(ZCMapObjeto* control) const;
    // Needs m_caja, and runs once before the rows: Completa finds these parts again by their
    // identifiers.
    void CreaPartes();
    /// Each control has the place that the canvas of its designer shows.
    void EstaComoSeDibuja(ZCMapObjeto* formulario) const;
    ZCIdentificadorRef Svg(const char* id, const char* dibujo) const;

    // Set in initTestCase. The forms of all rows are added to it and stay, which is why each row
    // needs an identifier of its own.
    ZCMapCaja* m_caja = nullptr;
    // Holds the film, and is removed from disk together with the test object.
    QTemporaryDir m_carpeta;
};

/// Two pictures of half a second: a ball to the left and to the right.
static const char* const pelicula =
    "R0lGODlhPAAoAPEAAObi1nhIKMhQKP///yH/C05FVFNDQVBFMi4wAwEAAAAh+QQAHgAAACwAAAAAPAAoAAACb4SPqcvtD6OctNqLs968+w+G"
    "4kh6wYmiJZW26Qq58gk3810r954f+98D/Hi5IbBmJMKSOCRTVny6otKXs6q6YgPUbW/L/XqD2KDvaUYw0wkje9F8y+f0nOCOz+v3/L7/Dxgo"
    "OEhYaHiImKi4yNhYAAAh+QQAHgAAACwAAAAAPAAoAAACb4SPqcvtD6OctNqLs968+w+G4kiWVYCmqTmprso+74zGDI3bCc7rBg/0AXu2YTBm"
    "JLKSOSRzVny+olKYs7q6YgPUrW7L/XqFVd9BakYw07she9F8y+f0iOCOz+v3/L7/DxgoOEhYaHiImKi4yNhYAAA7";

void tst_catalogo_controles::initTestCase()
{
    const QString motivo = Arranca(this);
    // A failure here leaves initTestCase, and Qt then runs none of the tests, so no row meets a
    // missing m_caja.
    QVERIFY2(motivo.isEmpty(), qPrintable(motivo));
    m_caja = GetEstibador()->GetCaja("ribera.zca");
    m_caja->SetBloqueada(true);
    CreaPartes();
}

// Wraps the drawing in a canvas of 100 by 100, so the coordinates in dibujo run from 0 to 100 with
// the middle at 50,50. The identifier serves as the name too. What comes back is the full
// identifier, the form in which the SVG controls refer to their parts.
ZCIdentificadorRef tst_catalogo_controles::Svg(const char* id, const char* dibujo) const
{
    ZCMapObjeto* svg = Nuevo(m_caja, moSvg, id, id);
    SetImagenSvg(svg,
                 QByteArray("<svg xmlns='http://www.w3.org/2000/svg' width='100' height='100'>") + dibujo + "</svg>");
    return svg->GetFullID();
}

void tst_catalogo_controles::CreaPartes()
{
    for (const char* id : {"PAGINA_UNO", "PAGINA_DOS"}) {
        // The eighth letter tells the two apart: PAGINA_UNO has a U there, PAGINA_DOS a D. The
        // first page shows the price in a numeric field, the second the name in a text field.
        const bool uno = id[7] == 'U';
        ZCMapObjeto* pagina =
            Nuevo(m_caja, moFormulario, id, uno ? "Precio" : "Nombre", Busca(m_caja, moTabla, "ARTICULOS"));
        // Wide enough for both controls: the label covers 4 to 54, the field 56 to 166, and both
        // end at 28 of the 60 in height.
        SetAnchoFormulario(pagina, 180);
        SetAltoFormulario(pagina, 60);
        ZCMapObjeto* rotulo = pagina->NewObjeto(moControl);
        SetTipoControl(rotulo, ctNombreDeCampo);
        SetCampoControl(rotulo, Formula(uno ? "#PRECIO" : "#NAME"));
        SetRectControl(rotulo, {4, 4, 50, 24});
        ZCMapObjeto* campo = pagina->NewObjeto(moControl);
        SetTipoControl(campo, uno ? ctEdicionNumerica : ctEdicionAlfabetica);
        SetContenidoControl(campo, Formula(uno ? "#PRECIO" : "#NAME"));
        SetRectControl(campo, {56, 4, 110, 24});
    }
    // These references are kept because the table below needs them. LOGO is not part of any
    // control there, and Completa looks it up by its identifier.
    const ZCIdentificadorRef gris = Svg("GRIS", "<circle cx='50' cy='50' r='46' fill='#999'/>");
    const ZCIdentificadorRef verde = Svg("VERDE", "<circle cx='50' cy='50' r='46' fill='#3a7'/>");
    const ZCIdentificadorRef aguja = Svg("AGUJA", "<rect x='47' y='10' width='6' height='44' fill='#a22'/>");
    const ZCIdentificadorRef boton = Svg("BOTON", "<circle cx='50' cy='50' r='20' fill='#fff' stroke='#555'/>");
    Svg("LOGO", "<rect width='100' height='100' rx='20' fill='#7a4a28'/><circle cx='50' cy='50' r='30' fill='#fc8'/>");
    // The order within partes matters, as the position decides which part of the control a drawing
    // becomes.
    const struct
    {
        const char* id;
        EMITipoControl tipo;
        std::vector<ZCIdentificadorRef> partes;
    } controles[] = {
        {"SVG_BOTON", ctBotonSvg, {gris, verde, verde}},
        {"SVG_INTERRUPTOR", ctInterruptorSvg, {gris, verde}},
        {"SVG_SWITCH", ctSwitchSvg, {gris, verde, boton, boton}},
        {"SVG_RELOJ", ctRelojIndicadorSvg, {gris, aguja, boton}},
    };
    for (const auto& uno : controles) {
        ZCMapObjeto* control = Nuevo(m_caja, moSvgcontrol, uno.id, uno.id);
        SetTipoControlSvgcontrol(control, uno.tipo);
        // Parts are numbered from 1, the vector from 0. For SVG_SWITCH, gris becomes part 1, verde
        // part 2, and boton parts 3 and 4.
        for (size_t i = 0; i < uno.partes.size(); ++i)
            SetSvgSvgcontrol(control, int(i) + 1, uno.partes[i]);
        // The origin is the middle of the 100 by 100 drawings, which the needle crosses: it
        // reaches from 10 to 54 in height, around 50 in width. All four controls get the same
        // settings, also those without a needle.
        SetXOrigenSvgcontrol(control, 50);
        SetYOrigenSvgcontrol(control, 50);
        SetMaximoSvgcontrol(control, 100);
        SetAnguloFinSvgcontrol(control, 270);
    }
    // The file is closed, and so written out, when fichero goes out of scope at the end of the
    // function. Completa later builds the same path from m_carpeta.
    QFile fichero(m_carpeta.filePath("pelicula.gif"));
    QVERIFY(fichero.open(QIODevice::WriteOnly));
    fichero.write(QByteArray::fromBase64(pelicula));
}

// Chooses by the type that the control already has, so the type must be set first. It must also
// come after the contents are set: for a film it replaces them with the path of the file.
void tst_catalogo_controles::Completa(ZCMapObjeto* control) const
{
    const auto svg = [this, control](const char* id) {
        SetIdObjetoControl(control, 0, Total(m_caja, moSvgcontrol, id));
    };
    switch (GetTipoControl(control)) {
    case ctDibujo: SetDibujoControl(control, Ref(m_caja, moDibujo, "CLIENTE")); break;
    case ctImagenSvg: SetSvgControl(control, Ref(m_caja, moSvg, "LOGO")); break;
    case ctBotonSvg: svg("SVG_BOTON"); break;
    case ctInterruptorSvg: svg("SVG_INTERRUPTOR"); break;
    case ctSwitchSvg: svg("SVG_SWITCH"); break;
    case ctRelojIndicadorSvg: svg("SVG_RELOJ"); break;
    // Takes the first menu of the box, whichever that is, so the box must have at least one.
    case ctMenuArbolado: SetIdObjetoComandoControl(control, Total(*m_caja->GetSubcaja(moMenu)->begin())); break;
    case ctVistaDeDatos:
        SetIdObjetosControl(control,
                            {Total(m_caja, moProceso, "TODOS_LOS_CLIENTES"), Total(m_caja, moRejilla, "CLIENTES")});
        break;
    // Contents are a formula, so the path goes between quotes to be read as a text and not as an
    // expression.
    case ctPelicula: SetContenidoControl(control, ZCFormula('"' + m_carpeta.filePath("pelicula.gif") + '"')); break;
    case ctVisorHtml:
        control->SetDataPropiedad(Control_Opciones, qint8(1));
        SetBarraHerramientasControl(control, brhNinguna);
        break;
    // Types with pages are recognised by asking, not by a list here. Whatever has none and needs
    // no other addition leaves unchanged.
    default:
        if (!ContieneSubformulariosControl(control))
            break;
        for (const char* id : {"PAGINA_UNO", "PAGINA_DOS"}) {
            const ZCMapObjeto* formulario = Busca(m_caja, moFormulario, id);
            // Created without a name and then given the names of its form, so the titles read
            // Precio and Nombre.
            ZCMapObjeto* pagina = Nuevo(control, moSubcontrol, id, "");
            pagina->SetNombres(formulario->GetNombres());
            SetFormularioSubcontrol(pagina, formulario->GetFullID());
        }
    }
}

// Opens the same form object in the canvas of the designer and pairs the controls of both sides by
// the object they were made from. It therefore needs the form open in m_formulario and built from
// this very object. Positions are mapped to the form, since a widget's own geometry counts from
// its direct parent.
void tst_catalogo_controles::EstaComoSeDibuja(ZCMapObjeto* formulario) const
{
    ZCFormulario lienzo(nullptr);
    lienzo.SetMapObjetoContenedor(formulario);
    for (const ControlDeFormulario& control : m_formulario->GetControles())
        for (const ZCCtrlBase* dibujado : lienzo.GetControles())
            if (control.widget && dibujado->GetMapObjeto() == control.objeto)
                QCOMPARE(QRect(control.widget->mapTo(m_formulario, QPoint()), control.widget->size()),
                         dibujado->GetWidget()->geometry());
}

void tst_catalogo_controles::cadaTipoSeMuestraYNoCambiaNada_data()
{
    QTest::addColumn<int>("tipo");
    QTest::addColumn<QByteArray>("tabla");
    QTest::addColumn<QByteArray>("contenido");
    // Empty contents are for types that show no field, or that get theirs from Completa. Some
    // types come more than once, because a field of the record itself and one reached through
    // another, such as #FORMA_PAGO.NAME, are different cases.
    struct
    {
        EMITipoControl tipo;
        const char* tabla;
        const char* contenido;
    } const conCampo[] = {
        {ctCajaDeGrupo, "ARTICULOS", "#NAME"},
        {ctTextoEstatico, "ARTICULOS", "#NAME"},
        {ctNombreDeCampo, "ARTICULOS", "#NAME"},
        {ctEdicionAlfabetica, "ARTICULOS", "#NAME"},
        {ctEdicionAlfabetica, "ARTICULOS", "#FAMILIA.NAME"},
        {ctEdicionAlfabetica, "ARTICULOS", "#IMPUESTO.TIPO"},
        {ctBoton, "ARTICULOS", ""},
        {ctBotonDeRadio, "CLIENTES", "#TIPO"},
        {ctBotonDeCheck, "FACTURAS", "#ESTADO"},
        {ctEdicionNumerica, "ARTICULOS", "#PRECIO"},
        {ctCalendario, "CLIENTES", "#ALTA"},
        {ctBarraDeProgreso, "ARTICULOS", "#MINIMO"},
        {ctDeslizador, "ARTICULOS", "#MINIMO"},
        {ctDial, "ARTICULOS", "#MINIMO"},
        {ctComboBox, "CLIENTES", "#TIPO"},
        {ctComboBox, "CLIENTES", "#FORMA_PAGO.NAME"},
        {ctListBox, "CLIENTES", "#TIPO"},
        {ctListBox, "CLIENTES", "#FORMA_PAGO.NAME"},
        {ctCajaDeTexto, "CLIENTES", "#NOTAS"},
        {ctObjetoDibujo, "ARTICULOS", "#FOTO"},
        {ctEdicionFechaHora, "CLIENTES", "#ALTA"},
        {ctEdicionFecha, "CLIENTES", "#ALTA"},
        {ctEdicionHora, "CLIENTES", "#ALTA"},
        {ctCajaDeTextoEnriquecido, "ARTICULOS", "#DESCRIPCION"},
        {ctReloj, "ARTICULOS", "#MINIMO"},
        {ctManometro, "ARTICULOS", "#MINIMO"},
        {ctTermometro, "ARTICULOS", "#MINIMO"},
        {ctRueda, "ARTICULOS", "#MINIMO"},
        {ctBotonSvg, "ARTICULOS", ""},
        {ctInterruptorSvg, "ARTICULOS", "#MINIMO"},
        {ctSwitchSvg, "ARTICULOS", "#MINIMO"},
        {ctRelojIndicadorSvg, "ARTICULOS", "#MINIMO"},
        {ctEdicionFormula, "ARTICULOS", "#NAME"},
        {ctEdicionSendaDeFichero, "ARTICULOS", "#NAME"},
        {ctEdicionSendaDeDirectorio, "ARTICULOS", "#NAME"},
        {ctDataCatcherEdit, "ARTICULOS", "#NAME"},
        {ctTreeWidget, "ARTICULOS", ""},
        {ctDibujo, "ARTICULOS", ""},
        {ctSeparadorDeFormularios, "ARTICULOS", ""},
        {ctCajaDeFormularios, "ARTICULOS", ""},
        {ctPilaDeFormularios, "ARTICULOS", ""},
        {ctSplitter, "ARTICULOS", ""},
        {ctVistaDeDatos, "ARTICULOS", ""},
        {ctMenuArbolado, "ARTICULOS", ""},
        {ctPelicula, "ARTICULOS", ""},
        {ctVisorHtml, "ARTICULOS",
         "\"<h2>\"+#NAME+\"</h2><p>Su <a href='http://localhost/'>precio</a>: \"+toText(#PRECIO)+\"</p>\""},
        {ctImagenSvg, "ARTICULOS", ""},
    };
    // The contents are part of the tag because one type can have several rows: a type numbered 7
    // would give 07#NAME and 07#FAMILIA.NAME. Contents that begin with a quote are a whole page of
    // HTML and are left out. The tag without its # also names the pictures.
    for (const auto& uno : conCampo)
        QTest::addRow("%02d%s", int(uno.tipo), *uno.contenido == '"' ? "" : uno.contenido)
            << int(uno.tipo) << QByteArray(uno.tabla) << QByteArray(uno.contenido);
}

void tst_catalogo_controles::cadaTipoSeMuestraYNoCambiaNada()
{
    QFETCH(int, tipo);
    QFETCH(QByteArray, tabla);
    QFETCH(QByteArray, contenido);
    // Counts over all rows, giving CATALOGO1, CATALOGO2 and so on, as the forms of earlier rows
    // are still in the box.
    static int numero = 0;
    const QByteArray id = "CATALOGO" + QByteArray::number(++numero);
    ZCMapObjeto* formulario =
        Nuevo(m_caja, moFormulario, id.constData(), id.constData(), Busca(m_caja, moTabla, tabla.constData()));
    SetAnchoFormulario(formulario, 640);
    SetAltoFormulario(formulario, 450);
    // Places one variant, with its caption, in a grid of three columns and two rows. Column 2, row
    // 1 starts at 12 + 2 * 208 = 428 and 12 + 220 = 232, and ends at 624 and 442, just within the
    // form of 640 by 450. The control is returned so that the caller can set what makes the
    // variant special.
    const auto pon = [&](const char* variante, int columna, int fila) {
        const QRect lugar(12 + columna * 208, 12 + fila * 220, 196, 210);
        ZCMapObjeto* rotulo = formulario->NewObjeto(moControl);
        SetTipoControl(rotulo, ctTextoEstatico);
        rotulo->SetNombres(Textos(variante));
        SetRectControl(rotulo, {lugar.topLeft(), QSize(lugar.width(), 20)});
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        SetTipoControl(control, EMITipoControl(tipo));
        control->SetNombres(Textos("Nombre"));
        // Lines are as high as a line.
        const bool linea = tipo == ctEdicionAlfabetica || tipo == ctEdicionNumerica || tipo == ctComboBox ||
                           tipo == ctBoton || (tipo >= ctEdicionFechaHora && tipo <= ctEdicionHora) ||
                           (tipo >= ctEdicionFormula && tipo <= ctEdicionSendaDeDirectorio) ||
                           tipo == ctDataCatcherEdit;
        // The caption takes 20 and a gap 4. A control that is not a line then gets 210 - 28 = 182,
        // and ends 4 above the bottom of its place.
        SetRectControl(control, {lugar.left(), lugar.top() + 24, lugar.width(), linea ? 26 : lugar.height() - 28});
        // Field labels and pictures of an object keep their field in properties of their own; the
        // others have it in their contents.
        if (tipo == ctNombreDeCampo)
            SetCampoControl(control, Formula(contenido.constData()));
        else if (tipo == ctObjetoDibujo)
            SetCampoObjetoControl(control, Formula(contenido.constData()));
        else
            SetContenidoControl(control, Formula(contenido.constData()));
        Completa(control);
        return control;
    };
    const ZCIdentificadorRef menu = (*m_caja->GetSubcaja(moMenu)->begin())->GetFullID();
    const auto ponMenu = [&](ZCMapObjeto* control, EMITipoMenuBotonControl lado) {
        SetTipoMenuBotonControl(control, lado);
        SetMenuBotonControl(control, menu);
    };
    pon("Normal", 0, 0);
    // Both properties take formulas, so the constants 1 and 0 make the control read-only, or
    // inactive, on every record.
    SetSoloLecturaControl(pon("Solo lectura", 1, 0), Formula("1"));
    SetCondicionActivoControl(pon("Desactivado", 2, 0), Formula("0"));
    ponMenu(pon("Botón a la derecha", 0, 1), btnDerecha);
    ponMenu(pon("Botón a la izquierda", 1, 1), btnIzquierda);
    ZCMapObjeto* grande = pon("Letra grande", 2, 1);
    SetFuenteControl(grande, ZCFont(QFont("Sans Serif", 14)));

    // First the stored record 1, then a new one. Only the stored one goes on to be accepted and
    // checked for writes.
    for (const zdir dir : {1u, 0u}) {
        m_mensajes.clear();
        const auto dialogo = Abre(id.constData(), tabla.constData(), dir);
        QVERIFY(dialogo);
        Foto(dialogo.get(), QString::fromLatin1(QTest::currentDataTag()).remove('#') + (dir ? "" : "_nueva"));
        EstaComoSeDibuja(formulario);
        // Sends one Tab for each control of the form, so that fields are entered and left, the
        // moment at which an edit could put a reformatted value into the record.
        for (size_t i = 0; i < m_formulario->GetControles().size(); ++i)
            QTest::keyClick(qApp->focusWidget() ? qApp->focusWidget() : m_formulario, Qt::Key_Tab);
        QVERIFY(m_formulario->PuedeCerrarse()); // would ask
        if (!dir)
            continue;
        // This result is dropped; the list that counts is the one taken after accept.
        m_ribera->Peticiones();
        m_formulario->accept();
        QVERIFY(!m_formulario->SeHaModificado());
        QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
        // Keeps the requests that start with one of four codes and a blank. One beginning with
        // "R0e " would fail the row, one beginning with "R0c " would not.
        const QStringList escrituras = m_ribera->Peticiones().filter(QRegularExpression("^R(0d|0e|0f|10) "));
        QVERIFY2(escrituras.isEmpty(), qPrintable(escrituras.join('\n')));
    }
    for (const int valores : {1, 2}) {
        m_mensajes.clear();
        const auto dialogo = Abre(id.constData(), tabla.constData(), 1);
        QVERIFY(dialogo);
        // A reference to the record inside the form, so the odd values go in behind the controls,
        // without any typing.
        ZCRegistro& registro = *m_formulario->GetFicha()->GetRegistro();
        PonValoresRaros(registro, valores);
        // The record has changed beneath the form, so its masters are looked at again and then the
        // controls are filled from it. Without FichaToControles they would still show the old
        // values.
        m_formulario->GetFicha()->CheckAllFichasMaestros();
        m_formulario->FichaToControles();
        Foto(dialogo.get(),
             QString::fromLatin1(QTest::currentDataTag()).remove('#') + "_rara" + QString::number(valores));
        // Taken after the controls are filled, so a later difference comes from tabbing or
        // accepting. Comparing after each of the two tells which one it was, and hexadecimal keeps
        // binary bytes legible in the report.
        const QByteArray antes = registro.GetBuffer();
        for (size_t i = 0; i < m_formulario->GetControles().size(); ++i)
            QTest::keyClick(qApp->focusWidget() ? qApp->focusWidget() : m_formulario, Qt::Key_Tab);
        QCOMPARE(registro.GetBuffer().toHex(), antes.toHex());
        m_formulario->accept();
        QCOMPARE(registro.GetBuffer().toHex(), antes.toHex());
        QVERIFY2(m_mensajes.isEmpty(), qPrintable(m_mensajes.join('\n')));
    }
}

/// What a solution can connect for a control is raised when somebody uses it, by mouse and keys that the window gets.
void tst_catalogo_controles::cadaSenalQueSeOfreceSuena()
{
    QFETCH(int, tipo);
    QFETCH(QByteArray, tabla);
    QFETCH(QByteArray, contenido);
    if (tipo == ctVistaDeDatos)
        return; // views have a test of their own
    static int numero = 0;
    const QByteArray id = "SENALES" + QByteArray::number(++numero);
    ZCMapObjeto* formulario =
        Nuevo(m_caja, moFormulario, id.constData(), id.constData(), Busca(m_caja, moTabla, tabla.constData()));
    SetAnchoFormulario(formulario, 400);
    SetAltoFormulario(formulario, 300);
    // Unlike the controls of the other test, these get identifiers: the connections below name
    // ESTE, and the test finds both widgets by theirs.
    const auto pon = [formulario](const char* suyo, EMITipoControl cual, const char* que, const QRect& lugar) {
        ZCMapObjeto* control = formulario->NewObjeto(moControl);
        control->SetIdentificadorOnly(Id(suyo), true);
        SetTipoControl(control, cual);
        SetContenidoControl(control, Formula(que));
        SetRectControl(control, lugar);
        return control;
    };
    // A second field, to which the keyboard can go when it has to leave ESTE.
    pon("OTRO", ctEdicionAlfabetica, "#NAME", {10, 10, 200, 28});
    ZCMapObjeto* control = pon("ESTE", EMITipoControl(tipo), contenido.constData(), {10, 60, 200, 200});
    Completa(control);
    // Filled with two lists that run in step: the number of each signal and its text. It is asked
    // for once the type and the parts are set.
    ZCEnumList ofrecidas;
    GetSignalsDisponibles(control, ofrecidas);
    // What people do here does not lead there: a picture is not changed, a look-up not found, a tree has no items and a
    // page no links. Where there are pages, the mouse is theirs.
    QSet<int> noAqui;
    switch (tipo) {
    case ctObjetoDibujo:
    case ctDataCatcherEdit: noAqui = {sgValueChanged}; break;
    case ctTreeWidget: noAqui = {sgItemCambio, sgItemActivado, sgItemSimpleClick, sgItemDobleClick}; break;
    case ctVisorHtml: noAqui = {sgLinkClicked, sgContentsChanged}; break;
    case ctSeparadorDeFormularios:
    case ctCajaDeFormularios:
    case ctSplitter: noAqui = {sgRatonDobleClick, sgRatonPulsado, sgRatonSoltado, sgRatonMovimiento}; break;
    default:
        // Decided by the contents, since two other rows of the same type do have to raise this
        // signal if it is offered.
        if (contenido == "#IMPUESTO.TIPO")
            noAqui = {sgValueChanged};
        break;
    }
    // Each signal gets a handler and a connection named after its number. Signal 7 leads to the
    // handler S7, whose only step shows the text "S7", quoted because it is a formula. When S7
    // arrives in m_mensajes, the signal has been raised.
    for (const QVariant& valor : qAsConst(ofrecidas.valores)) {
        const QByteArray senal = 'S' + valor.toByteArray();
        const QByteArray texto = '"' + senal + '"';
        PonPasos(Nuevo(formulario, moEventoSlot, senal.constData(), "Suena"), {{ciMensaje, {texto.constData()}, {}}});
        ZCMapObjeto* conexion = formulario->NewObjeto(moEventoConnect);
        SetIDCompuestoControlEventoConnect(conexion, "ESTE");
        SetSignalEventoConnect(conexion, EMISignalEventoConnect(valor.toInt()));
        SetIDSlotEventoConnect(conexion, Id(senal.constData()));
    }
    // Emptied before the form opens and not after, so signals raised while it opens count as well.
    m_mensajes.clear();
    const auto dialogo = Abre(id.constData(), tabla.constData(), 1);
    QVERIFY(dialogo);
    // Clicks and keys can open lists, menus or dialogs, and a modal one would hold up the test for
    // good. Every 20 ms this closes what lies on top, a popup first. The form's own dialog is
    // spared, as it can itself be the active modal widget.
    QTimer cierra;
    connect(&cierra, &QTimer::timeout, this, [&dialogo] {
        QWidget* encima = qApp->activePopupWidget() ? qApp->activePopupWidget() : qApp->activeModalWidget();
        if (encima && encima != dialogo.get())
            encima->close();
    });
    cierra.start(20);
    QPointer<QWidget> widget(Control<QWidget>("ESTE"));
    QVERIFY(widget);
    QWindow* ventana = dialogo->windowHandle();
    const QPoint lugar = widget->mapTo(dialogo.get(), widget->rect().center());
    // Three places, each one pixel further, so that the pointer really moves over the control.
    for (const int x : {0, 1, 2})
        QTest::mouseMove(ventana, lugar + QPoint(x, 0), 2);
    // Waits until cierra has closed any popup; otherwise the next click or key would go there and
    // not to the control.
    const auto sinNadaEncima = [] {
        HazLoAplazado();
        QTRY_VERIFY(!qApp->activePopupWidget());
    };
    QTest::mouseClick(ventana, Qt::LeftButton, {}, lugar);
    sinNadaEncima();
    QTest::keyClick(ventana, Qt::Key_A, Qt::ControlModifier);
    for (const Qt::Key tecla : {Qt::Key_Space, Qt::Key_1, Qt::Key_Up, Qt::Key_Down}) {
        QTest::keyClick(ventana, tecla,
                        tecla == Qt::Key_Up || tecla == Qt::Key_Down ? Qt::ControlModifier : Qt::NoModifier);
        sinNadaEncima();
    }
    QTest::mouseDClick(ventana, Qt::LeftButton, {}, lugar);
    sinNadaEncima();
    // Goes to the second of the two pages from Completa. The call goes by name because tabs, boxes
    // and stacks share this slot but no base class that declares it. A splitter shows its pages
    // together and has no current one.
    if (ContieneSubformulariosControl(control) && tipo != ctSplitter)
        QVERIFY(QMetaObject::invokeMethod(widget, "setCurrentIndex", Q_ARG(int, 1)));
    // Takes the keyboard away from ESTE, for the signals of leaving it. Hiding comes last, because
    // Qt holds back the move and resize events of a hidden widget until it is shown again.
    Control<QWidget>("OTRO")->setFocus();
    widget->move(widget->pos() + QPoint(3, 3));
    widget->resize(widget->size() - QSize(5, 5));
    widget->hide();
    QStringList faltan;
    // The list is built afresh on each try, so at the end it holds just the signals still missing.
    // The result of the wait is not needed: the comparison below fails with their texts. Whole
    // messages are compared, so S12 does not pass for S1.
    QTest::qWaitFor([&] {
        faltan.clear();
        for (int i = 0; i < ofrecidas.valores.size(); ++i)
            if (!noAqui.contains(ofrecidas.valores.at(i).toInt()) &&
                !m_mensajes.contains('S' + ofrecidas.valores.at(i).toString()))
                faltan << ofrecidas.textos.at(i);
        return faltan.isEmpty();
    });
    // Comes before the comparison, which leaves the function when it fails; the typed changes are
    // then already dropped when the dialog goes.
    m_formulario->DescartaCambios();
    QCOMPARE(faltan.join(", "), QString());
}

QTEST_MAIN(tst_catalogo_controles)
#include "tst_catalogo_controles.moc"
