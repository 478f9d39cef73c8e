/*
 * Builds the actions of the image editor and its two toolbars: tools, colours and pens on the
 * left, picture commands, zoom and history on top. The tools have to be made before the zoom part,
 * which takes the magnifier from their group. Actions with a shortcut are also gathered in
 * m_conTecla. The zone and its canvas must exist already, since the history comes from the canvas
 * and the finished top bar is handed to the zone as its context menu.
 */
#include "basegui/app/ZCAction.h"
#include "basegui/app/ZCKeySequence.h"
#include "devgui/image/ZCImageEditor.h"
#include "devgui/image/ZCImageEditorDeshacer.h"
#include "devgui/image/ZCSelectorImagenes.h"
#include "devgui/widgets/ZCGestorRecursos.h"
#include "devgui/widgets/ZCToolButtonMenu.h"

#include <QActionGroup>
#include <QComboBox>
#include <QMenu>
#include <QPainter>
#include <QToolBar>

using RecursosImagen = ZCGestorRecursos;

// With an empty function the action is left unconnected, for callers that connect it themselves,
// like the tools and the grid. With an empty key it stays out of m_conTecla.
ZCAction* ZCImageEditor::CreaAccion(const QString& texto, int icono, const QKeySequence& tecla,
                                    const std::function<void()>& hace)
{
    auto* accion = new ZCAction(GetGestorRecursos()->GetIcono(RecursosImagen::EIdIcono(icono)), texto, this);
    if (!tecla.isEmpty()) {
        accion->SetShortcut(tecla, Qt::WidgetWithChildrenShortcut, true);
        m_conTecla.append(accion);
    }
    // Calling an empty std::function throws, so it must not be connected.
    if (hace)
        connect(accion, &QAction::triggered, this, hace);
    return accion;
}

void ZCImageEditor::createActionsAndToolbar()
{
    auto* tools = new QToolBar(tr("Herramientas"), this);
    // QMainWindow tells toolbars apart by object name when it saves and restores their state, so
    // the names must differ and stay the same.
    tools->setObjectName(QStringLiteral("TbarTools"));
    addToolBar(Qt::LeftToolBarArea, tools);
    auto* dibujo = new QToolBar(tr("Dibujo"), this);
    dibujo->setObjectName(QStringLiteral("TbarDibujo"));
    addToolBar(Qt::TopToolBarArea, dibujo);

    creaActionsTools(tools);
    tools->addSeparator();
    creaActionsColors(tools);
    tools->addSeparator();
    creaActionsFormas(tools);

    using R = RecursosImagen;
    dibujo->addAction(
        CreaAccion(tr("Importar imagen"), R::tg_abrir, tr("Ctrl+Shift+I"), [this] { onImportarImage(); }));
    dibujo->addAction(
        CreaAccion(tr("Exportar imagen"), R::ti_exportarimagen, tr("Ctrl+Shift+E"), [this] { onExportarImage(); }));
    dibujo->addSeparator();
    creaActionsZoom(dibujo);
    dibujo->addSeparator();
    dibujo->addAction(CreaAccion(tr("Espejo horizontal"), R::ti_mirrorh, {}, [this] { m_zona->mirrorHorizontal(); }));
    dibujo->addAction(CreaAccion(tr("Espejo vertical"), R::ti_mirrorv, {}, [this] { m_zona->mirrorVertical(); }));
    dibujo->addAction(CreaAccion(tr("Girar 90 izquierda"), R::ti_girarleft, {}, [this] { m_zona->girar90Left(); }));
    dibujo->addAction(CreaAccion(tr("Girar 90 &derecha"), R::ti_girarright, {}, [this] { m_zona->girar90Right(); }));
    dibujo->addSeparator();
    QAction* cortar = CreaAccion(tr("Cor&tar"), R::tg_cortar, QKeySequence::Cut, [this] { OnCortar(); });
    cortar->setStatusTip(tr("Mueve al portapapeles la selección"));
    QAction* copiar = CreaAccion(tr("&Copiar"), R::tg_copiar, QKeySequence::Copy, [this] { OnCopiar(); });
    copiar->setStatusTip(tr("Copia al portapapeles la selección"));
    QAction* pegar = CreaAccion(tr("&Pegar"), R::tg_pegar, QKeySequence::Paste, [this] { OnPegar(); });
    pegar->setStatusTip(tr("Pega el contenido del portapapeles"));
    dibujo->addActions({cortar, copiar, pegar});
    dibujo->addSeparator();

    ZCImageEditorDeshacer* historia = m_zona->GetCanvas()->GetDeshacer();
    // The history makes these two, as they carry menus of levels and follow its signals. They do
    // not pass through CreaAccion, so the loop below gives them the shortcut context and the place
    // in m_conTecla.
    QAction* deshacer = historia->CreaActionDeshacer(this);
    deshacer->setShortcut(QKeySequence::Undo);
    QAction* rehacer = historia->CreaActionRehacer(this);
    rehacer->setShortcuts(ZCKeySequence::Rehacer());
    for (QAction* accion : {deshacer, rehacer}) {
        accion->setShortcutContext(Qt::WidgetWithChildrenShortcut);
        m_conTecla.append(accion);
        dibujo->addAction(accion);
    }
    // Changed comes after each edit, undo or redo that reaches the stacks, so the editor needs no
    // other notice of them.
    connect(historia, &ZCImageEditorDeshacer::Changed, this, &ZCImageEditor::OnMapObjetoModified);
    connect(historia, &ZCImageEditorDeshacer::Changed, this, &ZCImageEditor::UpdateUserInterface);
    dibujo->addSeparator();
    dibujo->addAction(CreaAccion(tr("Propiedades"), R::tg_propiedades, ZCKeySequence(ZCKeySequence::Propiedades),
                                 [this] { onPropiedades(); }));

    // Comes last, because actions() lists only what the bar has by now. ActionsContextMenu shows
    // the zone's own actions, and having them also lets their shortcuts work while the focus is
    // inside the zone.
    m_zona->addActions(dibujo->actions());
    m_zona->setContextMenuPolicy(Qt::ActionsContextMenu);
}

void ZCImageEditor::creaActionsTools(QToolBar* barra)
{
    // A QActionGroup is exclusive by default, so checking one tool unchecks the one before.
    m_tools = new QActionGroup(this);
    const struct
    {
        QString texto;
        // The position in this list becomes the data of the action, which is compared with
        // ZCImageEditorCanvas::toolLupa: Lapiz is 0, Pincel 1, Lupa 6. The order must follow that
        // enumeration.
        int icono;
    } tools[] = {{tr("Lapiz"), RecursosImagen::ti_lapiz},
                 {tr("Pincel"), RecursosImagen::ti_pincel},
                 {tr("Rellenar con color"), RecursosImagen::ti_vaso},
                 {tr("Goma"), RecursosImagen::ti_goma},
                 {tr("Seleccionar color"), RecursosImagen::ti_cuentagotas},
                 {tr("Rectangulo"), RecursosImagen::ti_rect},
                 {tr("Lupa"), RecursosImagen::tg_lupa}};
    int i = 0;
    for (const auto& tool : tools) {
        QAction* accion = CreaAccion(tool.texto, tool.icono, {}, {});
        accion->setCheckable(true);
        accion->setData(i++);
        m_tools->addAction(accion);
        if (accion->data().toInt() != ZCImageEditorCanvas::toolLupa) // that one stands with the zoom
            barra->addAction(accion);
    }
    connect(m_tools, &QActionGroup::triggered, this, &ZCImageEditor::ChangeToTool);
}

void ZCImageEditor::creaActionsColors(QToolBar* barra)
{
    const QString textos[] = {tr("Color izquierdo"), tr("Color derecho")};
    QPixmap transparente(16, 16);
    // A chequered square stands for transparency: white, with grey quarters at the bottom left and
    // the top right.
    transparente.fill(Qt::white);
    QPainter pintor(&transparente);
    pintor.fillRect(0, 8, 8, 8, Qt::lightGray);
    pintor.fillRect(8, 0, 8, 8, Qt::lightGray);
    pintor.end();
    for (int cual : {0, 1}) {
        // Index 0 is the left colour and 1 the right one. The lambdas take the index by value,
        // since the loop variable is gone when they run.
        Color& color = m_colores[std::size_t(cual)];
        color.boton = new ZCToolButtonMenu(this);
        color.boton->setPopupMode(QToolButton::MenuButtonPopup);
        color.elegir = new ZCAction(textos[cual], this);
        color.transparente = new ZCAction(transparente, tr("Color transparente"), this);
        connect(color.elegir, &QAction::triggered, this, [this, cual] { PideColor(cual); });
        // Alpha 0 makes it fully transparent; the black under it is not seen.
        connect(color.transparente, &QAction::triggered, this,
                [this, cual] { setColorDraw(cual, QColor(0, 0, 0, 0)); });
        // A child of the button, because setMenu does not take ownership.
        auto* menu = new QMenu(color.boton);
        menu->addAction(color.transparente);
        // A click on the button itself picks a colour; the arrow beside it, from MenuButtonPopup,
        // opens the menu.
        color.boton->setDefaultAction(color.elegir);
        color.boton->setMenu(menu);
        barra->addWidget(color.boton);
    }
}

void ZCImageEditor::creaActionsFormas(QToolBar* barra)
{
    const auto pluma = [](int ancho, Qt::PenCapStyle punta, Qt::PenJoinStyle esquina) {
        return QPen(Qt::black, ancho, Qt::SolidLine, punta, esquina);
    };
    QList<QPen> redondas, cuadradas, gomas;
    for (int ancho : {1, 5, 7})
        redondas.append(pluma(ancho, Qt::RoundCap, Qt::RoundJoin));
    for (int ancho : {2, 4, 8}) {
        cuadradas.append(pluma(ancho, Qt::SquareCap, Qt::MiterJoin));
        gomas.append(pluma(ancho, Qt::SquareCap, Qt::BevelJoin));
    }
    // Brush and rectangle offer six pens, the round ones of 1, 5 and 7 first and then the square
    // ones of 2, 4 and 8. The eraser has three of its own.
    m_formas[ZCImageEditorCanvas::toolPincel].plumas = redondas + cuadradas;
    m_formas[ZCImageEditorCanvas::toolGoma].plumas = gomas;
    m_formas[ZCImageEditorCanvas::toolRectangulo].plumas = redondas + cuadradas;
    for (Formas& formas : m_formas) {
        if (formas.plumas.isEmpty())
            continue;
        QList<QPixmap> iconos;
        // Each pen is copied, so the text colour given to it for the icon does not reach the one
        // that the canvas will get.
        for (QPen punta : qAsConst(formas.plumas)) {
            QPixmap icono(9, 9);
            icono.fill(Qt::transparent);
            punta.setColor(palette().color(QPalette::ButtonText));
            QPainter pintor(&icono);
            pintor.setPen(punta);
            // The middle of the 9 x 9 icon, which leaves room for the widest pen, 8.
            pintor.drawPoint(4, 4);
            pintor.end();
            iconos.append(icono);
        }
        formas.selector = new ZCSelectorImagenes(iconos, 3, -1, nullptr);
        formas.selector->Elige(0);
        // The icons were added in the order of the pens, so the id of a button is also the index
        // of its pen. The reference is to an element of m_formas, which must stay in place as long
        // as the selector lives.
        connect(formas.selector, &ZCSelectorImagenes::buttonClicked, this,
                [this, &formas](int id) { m_zona->GetCanvas()->SetPen(formas.plumas.at(id)); });
        formas.accion = barra->addWidget(formas.selector);
        // In a toolbar a widget is shown and hidden through its action, which is why the action is
        // kept. The selectors start hidden.
        formas.accion->setVisible(false);
    }
}

void ZCImageEditor::creaActionsZoom(QToolBar* barra)
{
    // The magnifier, which creaActionsTools left out of its own bar. It has to remain the last of
    // the group.
    barra->addAction(m_tools->actions().last());
    m_ampliar =
        CreaAccion(tr("Ampliar zoom"), RecursosImagen::tg_ampliar, QKeySequence::ZoomIn, [this] { onAmpliarZoom(); });
    m_reducir =
        CreaAccion(tr("Reducir zoom"), RecursosImagen::tg_reducir, QKeySequence::ZoomOut, [this] { onReducirZoom(); });
    m_zoom = new QComboBox(this);
    m_zoom->addItem(tr("Tamaño real"));
    // Entry 0 is the real size, so entry n stands for n + 1 times: entry 1 is 200 % and entry 2 is
    // 300 %.
    for (int i = 2; i <= ZoomMaximo; ++i)
        m_zoom->addItem(QStringLiteral("%1 %").arg(100 * i));
    // The signal activated comes only from the user's choice, so setting the index from code does
    // not call onZoomChanged.
    connect(m_zoom, QOverload<int>::of(&QComboBox::activated), this, &ZCImageEditor::onZoomChanged);
    barra->addAction(m_ampliar);
    // The action of an added widget has no text, and this one is also listed in the context menu
    // of the zone.
    barra->addWidget(m_zoom)->setText(tr("Zoom"));
    barra->addAction(m_reducir);
    barra->addSeparator();
    m_rejilla = CreaAccion(tr("Rejilla"), RecursosImagen::ti_cuadricula, {}, {});
    m_rejilla->setCheckable(true);
    m_rejilla->setChecked(true);
    // As triggered is not emitted by setChecked, the initial check above does not call onShowGrid,
    // whatever the order of these lines.
    connect(m_rejilla, &QAction::triggered, this, &ZCImageEditor::onShowGrid);
    barra->addAction(m_rejilla);
}
