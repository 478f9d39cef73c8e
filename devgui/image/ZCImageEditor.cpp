/*
 * Runs the window around the canvas: it hands over a picture, passes commands, colours, pens and
 * zoom down through m_zona, and shows in its bars what the canvas signals back. A tool change
 * makes a full round, from ChangeToTool to the canvas and by toolChanged back to the pens. After a
 * command that may replace the picture, UpdateUserInterface brings zoom, buttons and both colours
 * into line with it. The picture belongs to the caller or to m_propia; the canvas has a bare
 * pointer to it either way.
 */
#include "devgui/image/ZCImageEditor.h"

#include "basegui/app/ZCAction.h"
#include "basegui/editors/PideFicheroNuevo.h"
#include "basegui/editors/ZCPaletaWidget.h"
#include "core/values/Imagenes.h"
#include "core/values/ZCGestorMensajes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/image/ZCImageEditorDeshacer.h"
#include "devgui/image/ZCSelectorImagenes.h"
#include "devgui/widgets/ZCToolButtonMenu.h"

#include <QActionGroup>
#include <QColorDialog>
#include <QComboBox>
#include <QFileDialog>
#include <QImageWriter>
#include <QKeyEvent>
#include <QMessageBox>
#include <QPainter>
#include <QtMath>

QString ZCImageEditor::m_szLastPath;

ZCImageEditor::ZCImageEditor(QWidget* padre) : QMainWindow(padre), m_zona(new ZCImageEditorScrollArea(this))
{
    // Inside a dialog it is a part of it.
    setWindowFlags(Qt::Widget);
    m_zona->setFocusPolicy(Qt::StrongFocus);
    setCentralWidget(m_zona);
    m_zona->setMaxZoom(ZoomMaximo);
    connect(m_zona, &ZCImageEditorScrollArea::toolChanged, this, &ZCImageEditor::onToolChanged);
    connect(m_zona, &ZCImageEditorScrollArea::zoomChanged, this, &ZCImageEditor::UpdateZoom);
    connect(m_zona, &ZCImageEditorScrollArea::showGridEnabled, this, &ZCImageEditor::onShowGridEnabled);
    connect(m_zona, &ZCImageEditorScrollArea::colorDraw1Changed, this, &ZCImageEditor::updateColorDraw1);
    connect(m_zona, &ZCImageEditorScrollArea::colorDraw2Changed, this, &ZCImageEditor::updateColorDraw2);
    // From here on the order counts: setColorDraw paints the icons of actions that must exist by
    // then, and ChangeToTool takes the first of them. The canvas chose its tool in its own
    // constructor, before anything was connected, so it has to be chosen again for the bars to
    // hear of it.
    createActionsAndToolbar();
    for (int cual : {0, 1})
        setColorDraw(cual, GetColorPorDefecto(cual));
    ChangeToTool(m_tools->actions().first());
    UpdateUserInterface();
}

ZCImageEditor::~ZCImageEditor()
{
    // The palette was given the address of m_coloresPaleta, a member that is gone before the base
    // class deletes the child widgets.
    delete m_paleta;
    // The canvas looks at the picture as long as it lives.
    delete m_zona;
}

// The picture

void ZCImageEditor::SetImagenExterna(ZCImagen* imagen)
{
    // The square is put into the caller's own object, so the caller sees it too.
    if (imagen->isNull()) {
        QImage vacia(100, 100, QImage::Format_ARGB32);
        vacia.fill(Qt::transparent);
        imagen->SetImage(vacia);
    }
    m_zona->SetImagenModified(false); // nothing to tell the drawing
    m_zona->SetImagen(imagen);
    // The owned picture goes only after the canvas has turned to the new one. Coming from
    // SetImagenInterna both are the same, and it stays.
    if (imagen != m_propia.get())
        m_propia.reset();
    UpdateUserInterface();
}

void ZCImageEditor::SetImagenInterna(ZCImagen* imagen)
{
    // The former picture lives until the end of this method, because the canvas points to it until
    // SetImagen. For the same reason the new one must not be the one already owned: it would be
    // deleted here.
    std::unique_ptr<ZCImagen> anterior = std::move(m_propia);
    m_propia.reset(imagen);
    SetImagenExterna(imagen);
}

QImage ZCImageEditor::LeeFichero(const QString& ruta)
{
    QImage imagen;
    if (!LeeImagen(ruta, imagen))
        GetGestorMensajes()->Send(tr("No se ha podido importar la imagen"), ZCGestorMensajes::Aviso, 0);
    return imagen;
}

void ZCImageEditor::onImportarImage()
{
    if (!m_zona->GetCanvas()->SePuedePintar())
        return; // and it has said why
    const QString ruta =
        QFileDialog::getOpenFileName(this, tr("Importar imagen"), m_szLastPath, GetFilterStringForImageFiles());
    if (ruta.isEmpty())
        return;
    // Kept even when the import then fails, and shared by all editors, as it is static.
    m_szLastPath = ruta;
    if (m_zona->importarImage(ruta))
        UpdateUserInterface();
    else
        GetGestorMensajes()->Send(tr("No se ha podido importar la imagen"), ZCGestorMensajes::Aviso, 0);
}

void ZCImageEditor::onExportarImage()
{
    // With the formats png and jpg the filter becomes "Imágenes ( *.png *.jpg )".
    QString filtro = tr("Imágenes") + QLatin1String(" ( ");
    for (const QByteArray& formato : QImageWriter::supportedImageFormats())
        filtro += tr("*.%1 ").arg(QString::fromLatin1(formato));
    const QString ruta = PideFicheroNuevo(this, tr("Exportar imagen"), QStringLiteral("."), filtro + QLatin1Char(')'),
                                          QStringLiteral("png"));
    // An empty path means that nobody chose a file, which needs no message.
    if (ruta.isEmpty() || m_zona->exportarImage(ruta))
        return;
    QMessageBox caja(QMessageBox::Warning, tr("Atención"), tr("No se ha podido exportar la imagen"),
                     QMessageBox::NoButton, this);
    caja.addButton(tr("&Aceptar"), QMessageBox::AcceptRole);
    caja.exec();
}

void ZCImageEditor::onPropiedades()
{
    m_zona->GetCanvas()->ShowDlgPropImg();
    UpdateUserInterface();
}

void ZCImageEditor::OnCortar()
{
    m_zona->Cortar();
    UpdateUserInterface();
}

void ZCImageEditor::OnCopiar() { m_zona->Copiar(); }

void ZCImageEditor::OnPegar()
{
    m_zona->Pegar();
    UpdateUserInterface();
}

void ZCImageEditor::OnMapObjetoModified()
{
    // The pointer turns null by itself when the drawing is deleted. The lock is asked for last,
    // only when there is a change to mark.
    ZCMapObjeto* dibujo = m_zona->GetCanvas()->m_pMapObjeto;
    if (dibujo && IsImagenModified() && SePuedeEditar(dibujo))
        dibujo->SetModified();
}

// Colours

QColor ZCImageEditor::GetColorPorDefecto(int cual) const
{
    const QColor color = cual == 0 ? Qt::black : Qt::white;
    // A palette without black or white gives its first entry for colour 0 and its second for
    // colour 1; if it has one entry, both get that one.
    if (!m_zona->tienePaleta() || m_zona->GetCanvas()->BuscaColorEnPaleta(color.rgba()) >= 0)
        return color;
    const QVector<QRgb>& paleta = GetImagen()->GetPaleta();
    return QColor::fromRgba(paleta.at(qMin(cual, paleta.size() - 1)));
}

void ZCImageEditor::setColorDraw(int cual, const QColor& color)
{
    if (cual == 0)
        m_zona->setColorDraw1(color);
    else
        m_zona->setColorDraw2(color);
    // The canvas refuses colours outside the palette and keeps the old one, so the button shows
    // what it reads back, not what was asked for.
    MuestraColor(cual, GetColor(cual));
}

/// Over a pattern that shows through.
static QPixmap MuestraDeColor(const QColor& color)
{
    QPixmap muestra(16, 16);
    muestra.fill(Qt::white);
    QPainter pintor(&muestra);
    pintor.fillRect(0, 8, 8, 8, Qt::lightGray);
    pintor.fillRect(8, 0, 8, 8, Qt::lightGray);
    pintor.fillRect(muestra.rect(), color);
    pintor.setPen(Qt::gray); // white on a white bar
    // An outline covers one pixel more than its size says: 15 reaches from 0 to 15, the whole
    // icon.
    pintor.drawRect(0, 0, 15, 15);
    return muestra;
}

void ZCImageEditor::MuestraColor(int cual, const QColor& color)
{
    m_colores[std::size_t(cual)].elegir->setIcon(MuestraDeColor(color));
}

void ZCImageEditor::PideColor(int cual)
{
    if (m_zona->tienePaleta()) {
        MuestraPaletaImagen(cual);
        return;
    }
    QColor color = GetColor(cual);
    // Starting from alpha 0, another hue picked in the dialog would still be invisible.
    if (color.alpha() == 0)
        color.setAlpha(255);
    const QColorDialog::ColorDialogOptions opciones =
        m_zona->tieneTransparencia() ? QColorDialog::ShowAlphaChannel : QColorDialog::ColorDialogOptions();
    color = QColorDialog::getColor(color, this, QString(), opciones);
    // A cancelled dialog returns an invalid colour, and the old one stays.
    if (color.isValid())
        setColorDraw(cual, color);
}

void ZCImageEditor::MuestraPaletaImagen(int cual)
{
    ZCToolButtonMenu* boton = m_colores[std::size_t(cual)].boton;
    // The old palette has to go before the list it was given is emptied and filled again.
    delete m_paleta;
    m_coloresPaleta.clear();
    for (QRgb argb : GetImagen()->GetPaleta())
        m_coloresPaleta.append(QColor::fromRgba(argb));
    m_paleta = new ZCPaletaWidget(&m_coloresPaleta, boton, true, true);
    const int cuantos = m_coloresPaleta.size();
    // A short palette gets one column with a row for each colour. A longer one gets the
    // rounded-down square root as its vertical count: 256 colours give 16, and 200 give 14.
    const bool caben = cuantos <= ZCPaletaWidget::MaxVertical;
    m_paleta->setVertical(caben ? cuantos : qFloor(qSqrt(cuantos)));
    m_paleta->setHorizontal(caben ? 1 : -1);
    m_paleta->setFocoEnColor(GetColor(cual));
    connect(m_paleta, &ZCPaletaWidget::colorSelected, this,
            [this, cual](const QColor& color) { setColorDraw(cual, color); });
    m_paleta->show();
}

void ZCImageEditor::CompruebaColorDraw()
{
    for (int cual : {0, 1}) {
        // The first check may replace the colour, and the second must judge the replacement, hence
        // the assignment inside the call. Without transparency a colour keeps its hue: alpha 128
        // just becomes 255.
        QColor color = GetColor(cual);
        if (m_zona->tienePaleta() && m_zona->GetCanvas()->BuscaColorEnPaleta(color.rgba()) < 0)
            setColorDraw(cual, color = GetColorPorDefecto(cual));
        if (!m_zona->tieneTransparencia() && color.alpha() != 255) {
            color.setAlpha(255);
            setColorDraw(cual, color);
        }
    }
}

// Tools and pens

void ZCImageEditor::ChangeToTool(QAction* accion)
{
    accion->setChecked(true);
    m_zona->changeToTool(accion->data().toInt());
}

void ZCImageEditor::onToolChanged(int nTool)
{
    // The canvas also changes tools by itself, when the colour picker goes back to the one before,
    // so the button is looked up here and not taken from a click.
    for (QAction* accion : m_tools->actions())
        if (accion->data().toInt() == nTool)
            accion->setChecked(true);
    UpdateFormas(nTool);
}

void ZCImageEditor::UpdateFormas(int tool)
{
    for (int i = 0; i < int(m_formas.size()); ++i) {
        const Formas& formas = m_formas[std::size_t(i)];
        // A tool without a selector leaves the canvas with the pen it had.
        if (!formas.selector)
            continue;
        formas.accion->setVisible(i == tool);
        if (i == tool)
            m_zona->GetCanvas()->SetPen(formas.plumas.at(formas.selector->GetElegida()));
    }
}

// Zoom

void ZCImageEditor::setZoomFactor(int zoom)
{
    if (zoom >= 1 && zoom <= ZoomMaximo)
        m_zona->setZoomFactor(zoom);
    // Also after a value out of range, which changes nothing: the list and the buttons then return
    // to the zoom in force.
    UpdateZoom(m_zona->getZoomFactor());
}

void ZCImageEditor::UpdateZoom(int nZoom)
{
    // The list begins at zoom 1, so zoom 4 is index 3; onZoomChanged adds the 1 again. Setting the
    // index it already has emits nothing, which keeps the two from calling each other forever.
    if (nZoom >= 1 && nZoom <= ZoomMaximo)
        m_zoom->setCurrentIndex(nZoom - 1);
    m_ampliar->setEnabled(nZoom < ZoomMaximo);
    m_reducir->setEnabled(nZoom >= 2);
}

void ZCImageEditor::onShowGrid(bool bShowGrid)
{
    m_zona->GetCanvas()->showGrid(bShowGrid);
    m_rejilla->setChecked(bShowGrid);
}

void ZCImageEditor::onShowGridEnabled(bool bShowGrid) { m_rejilla->setEnabled(bShowGrid); }

void ZCImageEditor::UpdateUserInterface()
{
    // Deleted later, since it may still be handling an event; the QPointer becomes null when it
    // goes.
    if (m_paleta)
        m_paleta->deleteLater(); // its colours may be others now
    for (const Color& color : m_colores)
        color.transparente->setEnabled(m_zona->tieneTransparencia());
    UpdateZoom(m_zona->getZoomFactor());
    CompruebaColorDraw();
}

// Keys

bool ZCImageEditor::event(QEvent* event)
{
    // Qt asks with ShortcutOverride before it looks for a shortcut. Accepting that makes the key
    // arrive as a plain KeyPress, and only then is anything done; acting on both would do it
    // twice.
    if (event->type() == QEvent::ShortcutOverride || event->type() == QEvent::KeyPress) {
        const auto* tecla = static_cast<QKeyEvent*>(event);
        if (tecla->key() == Qt::Key_Escape && m_zona->GetCanvas()->HayTrazo()) {
            event->accept();
            if (event->type() == QEvent::KeyPress)
                m_zona->GetCanvas()->AbandonaTrazo();
            return true;
        }
        // The keypad flag is taken off so that Ctrl and the plus of the keypad match a shortcut
        // written as Ctrl and plus.
        const QKeySequence pulsada(int(tecla->modifiers() & ~Qt::KeypadModifier) | tecla->key());
        for (QAction* accion : qAsConst(m_conTecla)) {
            if (!accion->shortcuts().contains(pulsada))
                continue;
            // The program has most of them, too: then neither would act, or it would when there is nothing to do here.
            event->accept();
            if (event->type() == QEvent::KeyPress && accion->isEnabled())
                accion->trigger();
            return true;
        }
    }
    return QMainWindow::event(event);
}

#include "moc_ZCImageEditor.cpp"
