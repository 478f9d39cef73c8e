/*
 * Builds the font, colour, zoom and print controls of the toolbar and carries their changes to the
 * diagram. A font control ends in handleFontChange, which compares the toolbar with
 * m_fuenteMostrada and passes the difference to the selected texts and tables. SetFontInToolBar
 * goes the other way, with m_mostrandoFuente holding back the signals it causes. Colours are
 * chosen in a dialog and kept in members that new items also use. Zoom touches only the view's
 * transform, and printing hands a drawing function to ImprimeDiagrama.
 */
#include "basegui/app/ZCAccesible.h"
#include "basegui/app/ZCAction.h"
#include "basegui/editors/PideFuente.h"
#include "core/kinds/Esquema.h"
#include "core/kinds/EsquemaItem.h"
#include "devgui/datamodel/schema/ZCEsquemaScene.h"
#include "devgui/datamodel/schema/ZCEsquemaTablaNode.h"
#include "devgui/datamodel/schema/ZCEsquemaTextItem.h"
#include "devgui/datamodel/schema/ZCMapEsquemaEditView.h"
#include "devgui/editors/BarraEditor.h"
#include "devgui/editors/ImprimeListado.h"

#include <QColorDialog>
#include <QFontComboBox>
#include <QGraphicsView>
#include <QIntValidator>
#include <QLineEdit>
#include <QPainter>
#include <QToolButton>

#include <utility>

// Fonts, colours, zoom and paper.

void ZCMapEsquemaEditView::createControlesFuente(BarraEditor* barra)
{
    m_fuente = new QFontComboBox;
    barra->addWidget(m_fuente);
    m_tamano = new QComboBox;
    m_tamano->setEditable(true);
    // A typed size is used but does not join the list.
    m_tamano->setInsertPolicy(QComboBox::NoInsert);
    m_tamano->setValidator(new QIntValidator(2, 72, m_tamano));
    for (int puntos : {6, 7, 8, 9, 10, 11, 12, 13, 14, 16, 18, 20, 22, 24, 26, 28, 36, 48, 72})
        m_tamano->addItem(QString::number(puntos));
    barra->addWidget(m_tamano);
    connect(m_fuente, &QFontComboBox::currentFontChanged, this, &ZCMapEsquemaEditView::onCurrentFontChanged);
    // The text passed on is not used: handleFontChange reads the size from the box itself.
    connect(m_tamano, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            [this](int i) { onFontSizeChanged(m_tamano->itemText(i)); });
    // A size that is typed, and not in the list.
    connect(m_tamano->lineEdit(), &QLineEdit::editingFinished, this, [this] {
        // editingFinished also comes when the field merely loses the focus. If the text is that of
        // the current entry, currentIndexChanged has already dealt with it; 15 typed over an entry
        // of 14 differs and is handled here.
        if (m_tamano->currentText() != m_tamano->itemText(m_tamano->currentIndex()))
            onFontSizeChanged(m_tamano->currentText());
    });

    const auto estilo = [&](const QString& texto, ZCGestorRecursos::EIdIcono icono) {
        ZCAction* accion = barra->Anade(texto, icono, {}, true, [this] { handleFontChange(); });
        accion->setCheckable(true);
        return accion;
    };
    m_negrita = estilo(tr("Negrita"), ZCGestorRecursos::tt_negrita);
    m_subrayado = estilo(tr("Subrayado"), ZCGestorRecursos::tt_subrayado);
    m_italica = estilo(tr("Itálica"), ZCGestorRecursos::tt_italica);
    barra->Separa();

    // Each colour gets a button and an action that lead to the same slot. The button's icon shows
    // the current colour, while the action keeps the plain one.
    const auto color = [&](const QString& texto, ZCGestorRecursos::EIdIcono icono, const QColor& c, QAction*& accion,
                           void (ZCMapEsquemaEditView::*elige)()) {
        auto* boton = new QToolButton;
        NombraSinTexto(boton, texto);
        boton->setIcon(createColorToolButtonIcon(GetGestorRecursos()->GetPathResource(icono, 0), c));
        barra->addWidget(boton);
        accion = new QAction(GetGestorRecursos()->GetIcono(icono), texto, this);
        connect(boton, &QToolButton::clicked, this, elige);
        connect(accion, &QAction::triggered, this, elige);
        return boton;
    };
    m_botonFuente = color(tr("Color fuente"), ZCGestorRecursos::tg_fuente, m_colorFuente, m_accionFuente,
                          &ZCMapEsquemaEditView::onColorFuente);
    m_botonFondo = color(tr("Color fondo"), ZCGestorRecursos::ti_vaso, m_colorFondo, m_accionFondo,
                         &ZCMapEsquemaEditView::onColorFondo);
    barra->Separa();

    auto* zoom = new QComboBox;
    for (int porCiento : {50, 75, 100, 125, 150, 200})
        zoom->addItem(GetGestorRecursos()->GetIcono(ZCGestorRecursos::tg_lupa), tr("%1%").arg(porCiento));
    // Entry 2 is 100%. It is set before the connection, so building the toolbar does not change
    // the scale.
    zoom->setCurrentIndex(2);
    barra->addWidget(zoom);
    connect(zoom, QOverload<int>::of(&QComboBox::currentIndexChanged), this,
            [this, zoom](int i) { onSceneScaleChanged(zoom->itemText(i)); });
    barra->Separa();

    m_efectos = barra->Anade(tr("Aplicar efectos al imprimir"), ZCGestorRecursos::tf_verificar, {}, true,
                             [this] { onAplicarEfectosOnPrint(); });
    m_efectos->setCheckable(true);
    barra->Anade(tr("Imprimir"), ZCGestorRecursos::tg_imprimir, {}, true, [this] { onPrint(); });
    barra->Anade(tr("Imprimir a fichero"), ZCGestorRecursos::tg_print_pdf, {}, true, [this] { onPrintToFile(); });
}

// Fonts

void ZCMapEsquemaEditView::SetFontInToolBar(const QFont& fuente)
{
    // The controls change one by one and each sends its signal; without the flag a half-set font
    // would reach the selected items.
    m_mostrandoFuente = true;
    m_fuente->setCurrentFont(fuente);
    m_familia = fuente.family(); // the box takes another one when this computer lacks it
    m_fuente->setEditText(m_familia);
    m_tamano->setCurrentIndex(m_tamano->findText(QString::number(fuente.pointSize()), Qt::MatchFixedString));
    // A size that is not in the list gives index -1, and the box is emptied so as not to show an
    // earlier size.
    if (m_tamano->currentIndex() < 0)
        m_tamano->clearEditText();
    m_negrita->setChecked(fuente.weight() > QFont::Normal);
    m_subrayado->setChecked(fuente.underline());
    m_italica->setChecked(fuente.style() != QFont::StyleNormal);
    m_mostrandoFuente = false;
    // Read back from the controls, not copied from the argument, because they cannot show
    // everything: a DemiBold text reads back as Bold. Compared with the argument, the next change
    // would seem to include a weight that the user did not touch.
    m_fuenteMostrada = GetFontInToolBar();
}

QFont ZCMapEsquemaEditView::GetFontInToolBar() const
{
    QFont fuente = m_fuente->currentFont();
    if (!m_familia.isEmpty())
        fuente.setFamily(m_familia);
    // An empty box reads as 0, and then the size of the font box's own font stays.
    const int puntos = m_tamano->currentText().toInt();
    if (puntos > 0)
        fuente.setPointSize(puntos);
    fuente.setWeight(m_negrita->isChecked() ? QFont::Bold : QFont::Normal);
    fuente.setUnderline(m_subrayado->isChecked());
    fuente.setStyle(m_italica->isChecked() ? QFont::StyleItalic : QFont::StyleNormal);
    return fuente;
}

void ZCMapEsquemaEditView::onCurrentFontChanged(const QFont& fuente)
{
    // While a font is being shown, the box may report a substitute family; only a choice of the
    // user replaces the stored name.
    if (!m_mostrandoFuente)
        m_familia = fuente.family();
    handleFontChange();
}
void ZCMapEsquemaEditView::onFontSizeChanged(const QString&) { handleFontChange(); }

void ZCMapEsquemaEditView::handleFontChange()
{
    if (m_mostrandoFuente)
        return;
    const QFont fuente = GetFontInToolBar();
    // Both fonts are needed below, since only their difference is applied: with texts of 10 and 14
    // points selected, pressing bold makes both bold and leaves their sizes alone.
    const QFont antes = std::exchange(m_fuenteMostrada, fuente);
    const QList<QGraphicsItem*> elegidos = m_escena->selectedItems();
    if (elegidos.isEmpty()) {
        m_escena->setFont(fuente); // that of what will be added
        return;
    }
    Cambia(tr("Modificar fuente"), [&] {
        for (QGraphicsItem* item : elegidos) {
            if (auto* texto = qgraphicsitem_cast<ZCEsquemaTextItem*>(item))
                texto->ChangeFont(FuenteConCambios(texto->font(), antes, fuente));
            else if (auto* nodo = qgraphicsitem_cast<ZCEsquemaTablaNode*>(item))
                nodo->ChangeFont(FuenteConCambios(nodo->m_font, antes, fuente));
            else
                continue;
            // Reached only by texts and tables; other items are skipped, without a notice.
            Avisa(item, EsquemaItem_Fuente);
        }
    });
}

// Colours

template<class F>
void ZCMapEsquemaEditView::CambiaColor(const QString& texto, QColor& color, QToolButton* boton, int icono, F aplica)
{
    // The dialog runs its own event loop, in which this window can be destroyed. The guard is
    // tested before any member is touched, including the colour, which is a reference to one. An
    // invalid colour means that the user cancelled.
    const QPointer<ZCMapEsquemaEditView> yo(this);
    const QColor nuevo = QColorDialog::getColor(color, this, QString(), QColorDialog::ShowAlphaChannel);
    if (!yo || !nuevo.isValid())
        return;
    // Must come before the call to aplica, whose functions read the colour from the member and do
    // not receive it.
    color = nuevo;
    boton->setIcon(
        createColorToolButtonIcon(GetGestorRecursos()->GetPathResource(ZCGestorRecursos::EIdIcono(icono), 0), color));
    aplica(texto, m_escena->selectedItems());
}

void ZCMapEsquemaEditView::onColorFuente()
{
    // The button's tooltip doubles as the name of the step.
    CambiaColor(m_botonFuente->toolTip(), m_colorFuente, m_botonFuente, ZCGestorRecursos::tg_fuente,
                [this](const QString& texto, const QList<QGraphicsItem*>& elegidos) {
                    // With nothing selected, the colour is only kept for the items added later,
                    // and no step is made.
                    if (elegidos.isEmpty())
                        return;
                    Cambia(texto, [&] {
                        for (QGraphicsItem* item : elegidos) {
                            if (auto* escrito = qgraphicsitem_cast<ZCEsquemaTextItem*>(item))
                                escrito->ChangeColorTexto(m_colorFuente);
                            else if (auto* nodo = qgraphicsitem_cast<ZCEsquemaTablaNode*>(item))
                                nodo->ChangeColorTexto(m_colorFuente);
                            else
                                continue;
                            Avisa(item, EsquemaItem_ColorFuente);
                        }
                    });
                });
}

void ZCMapEsquemaEditView::onColorFondo()
{
    CambiaColor(m_botonFondo->toolTip(), m_colorFondo, m_botonFondo, ZCGestorRecursos::ti_vaso,
                [this](const QString& texto, const QList<QGraphicsItem*>& elegidos) {
                    Cambia(texto, [&] {
                        // Here an empty selection means the diagram itself: the brush changes what
                        // is seen and Escribe stores it in the schema. The member also becomes the
                        // background of tables added later.
                        if (elegidos.isEmpty()) {
                            const Anuncio aviso = Anuncio::Modificacion(m_objeto, Esquema_ColorFondo, this);
                            m_escena->setBackgroundBrush(m_colorFondo);
                            m_escena->Escribe([this] { SetColorFondoEsquema(m_objeto, m_colorFondo); });
                        }
                        for (QGraphicsItem* item : elegidos)
                            if (auto* nodo = qgraphicsitem_cast<ZCEsquemaTablaNode*>(item)) {
                                nodo->ChangeColorFondo(m_colorFondo);
                                Avisa(item, EsquemaItem_ColorFondo);
                            }
                    });
                });
}

QIcon ZCMapEsquemaEditView::createColorToolButtonIcon(const QString& path, QColor color) const
{
    QPixmap icono(32, 32);
    // A new pixmap has undefined contents. Transparency also lets the alpha of the colour show in
    // the strip, which takes the bottom 8 rows; the picture fills rows 4 to 19, above it.
    icono.fill(Qt::transparent);
    QPainter pintor(&icono);
    pintor.fillRect(QRect(0, 24, 32, 8), color);
    pintor.drawPixmap(QRect(8, 4, 16, 16), QPixmap(path), QRect(0, 0, 16, 16));
    // Painting has to end before the pixmap is copied into the icon.
    pintor.end();
    return icono;
}

// Zoom

void ZCMapEsquemaEditView::onSceneScaleChanged(const QString& szScale)
{
    // "150%" is cut to "150" and gives 1.5. Text that is not a number gives 0, which SetSceneScale
    // ignores.
    SetSceneScale(szScale.left(szScale.indexOf(tr("%"))).toDouble() / 100);
}

void ZCMapEsquemaEditView::SetSceneScale(double escala)
{
    if (escala <= 0)
        return;
    const QTransform antes = m_vista->transform();
    // The scale replaces the previous one and does not multiply it: 150% after 200% gives 1.5, not
    // 3. The translation is kept.
    m_vista->setTransform(QTransform(escala, 0, 0, escala, antes.dx(), antes.dy()));
}

// Paper

void ZCMapEsquemaEditView::onAplicarEfectosOnPrint() { m_aplicarEfectos = m_efectos->isChecked(); }

void ZCMapEsquemaEditView::Imprime(bool enFichero)
{
    ImprimeDiagrama(this, m_objeto ? m_objeto->GetNombre() : QString(), enFichero, [this](QPainter* pintor) {
        // The view renders its visible part, with the current zoom; the scene renders its whole
        // rectangle, whatever the window shows. Both keep the proportions on the page.
        if (m_aplicarEfectos)
            m_vista->render(pintor, QRectF(), QRect(), Qt::KeepAspectRatio);
        else
            m_escena->render(pintor, QRectF(), QRectF(), Qt::KeepAspectRatio);
    });
}

void ZCMapEsquemaEditView::onPrint() { Imprime(false); }
void ZCMapEsquemaEditView::onPrintToFile() { Imprime(true); }
