/*
 * Holds the picture being edited, carries out the commands that change it as a whole, and paints
 * it magnified. Such a command asks for the lock, ends the stroke in progress, puts an entry in
 * the history and only then touches the picture; the entry has to come before the change to keep
 * the former state. Afterwards UpdateImagen fits the widget to the new size, or update() repaints
 * when the size is the same. The scroll area at the end passes on the signals of the canvas.
 */
#include "devgui/image/ZCImageEditorCanvas.h"

#include "core/values/Imagenes.h"
#include "devgui/editors/Edicion.h"
#include "devgui/image/ZCImageEditorDeshacer.h"

#include <QClipboard>
#include <QFileInfo>
#include <QGuiApplication>
#include <QMessageBox>
#include <QPaintEvent>
#include <QPainter>
#include <QRubberBand>
#include <QTransform>

using OpImagen = ZCImageEditorOperacion;

// While this is null, ShowDlgPropImg does nothing.
ZCImageEditorCanvas::DialogoPropiedades ZCImageEditorCanvas::m_dialogoPropiedades = nullptr;

// The scroll area is remembered now because setWidget later makes its viewport the parent. With
// any other parent m_zona is null, and magnifying does not scroll.
ZCImageEditorCanvas::ZCImageEditorCanvas(QWidget* parent)
    : QWidget(parent), m_zona(qobject_cast<QScrollArea*>(parent)), m_historia(new ZCImageEditorDeshacer(this))
{
    // The right button draws. The menu comes beside the picture, and by its key.
    setContextMenuPolicy(Qt::PreventContextMenu);
    changeToTool(toolLapiz);
}

ZCImageEditorCanvas::~ZCImageEditorCanvas() = default;

// The picture

void ZCImageEditorCanvas::setImage(ZCImagen* imagen)
{
    if (!imagen)
        return;
    // The stroke is dropped, not ended: ending it could still draw a rectangle into the former
    // picture, whose history is about to be forgotten.
    m_trazo = Trazo();
    if (m_banda)
        m_banda->hide();
    m_imagen = imagen;
    m_historia->Olvida();
    UpdateImagen();
}

// The format for painters of Qt changes faint pixels all over the picture.
QImage& ZCImageEditorCanvas::GetParaPintar()
{
    QImage& imagen = m_imagen->GetImage();
    // The picture itself is converted, so later strokes find it ready until a command puts in an
    // image of another format.
    if (!imagen.isNull() && imagen.format() != QImage::Format_ARGB32)
        imagen = std::move(imagen).convertToFormat(QImage::Format_ARGB32);
    return imagen;
}

bool ZCImageEditorCanvas::SePuedePintar() const { return !m_pMapObjeto || SePuedeEditar(m_pMapObjeto, true); }

bool ZCImageEditorCanvas::importarImage(const QString& path)
{
    QImage imagen;
    // The file is read last, after the lock is granted. When it can't be read, the picture, the
    // stroke and the history are as before.
    if (path.isEmpty() || !SePuedePintar() || !LeeImagen(path, imagen))
        return false;
    TerminaTrazo();
    m_historia->AddOperacionDeshacer(OpImagen::opImportar);
    m_imagen->SetImage(imagen);
    UpdateImagen();
    return true;
}

bool ZCImageEditorCanvas::exportarImage(const QString& path)
{
    if (path.isEmpty())
        return false;
    // A name without a suffix, such as "dibujo", is written as "dibujo.png".
    return EscribeImagen(QFileInfo(path).suffix().isEmpty() ? path + QLatin1String(".png") : path,
                         m_imagen->EnSuFormato());
}

void ZCImageEditorCanvas::rotar(double angle, bool recordUndo)
{
    // Without recordUndo the turn asks for no lock and leaves no entry.
    if (recordUndo) {
        if (!SePuedePintar())
            return;
        TerminaTrazo();
        // Only quarter turns can be turned back without losing pixels, so the flag passed on is
        // true for other angles. An angle of 45 is entered as opGirarIzquierda with the flag set.
        const bool cuarto = angle == 90 || angle == -90;
        m_historia->AddOperacionDeshacer(angle == 90 ? OpImagen::opGirarDerecha : OpImagen::opGirarIzquierda, !cuarto);
    }
    // Without smoothing, a quarter turn only moves pixels and mixes no colours. It swaps the
    // sides, 100 by 50 into 50 by 100, so the widget must be fitted again.
    m_imagen->GetImage() = m_imagen->GetImage().transformed(QTransform().rotate(angle), Qt::FastTransformation);
    UpdateImagen();
}

void ZCImageEditorCanvas::mirrorHorizontal(bool recordUndo)
{
    if (recordUndo) {
        if (!SePuedePintar())
            return;
        TerminaTrazo();
        m_historia->AddOperacionDeshacer(OpImagen::opEspejoHorizontal);
    }
    m_imagen->GetImage() = m_imagen->GetImage().mirrored(true, false);
    // A mirrored picture has the same size, so painting it again is enough.
    update();
}

void ZCImageEditorCanvas::mirrorVertical(bool recordUndo)
{
    if (recordUndo) {
        if (!SePuedePintar())
            return;
        TerminaTrazo();
        m_historia->AddOperacionDeshacer(OpImagen::opEspejoVertical);
    }
    m_imagen->GetImage() = m_imagen->GetImage().mirrored(false, true);
    update();
}

void ZCImageEditorCanvas::setFormato(ZCImagen::EFormatoImagen formato)
{
    if (!SePuedePintar())
        return;
    TerminaTrazo();
    m_historia->AddOperacionDeshacer(OpImagen::opFormato);
    m_imagen->setFormato(formato);
    update();
}

void ZCImageEditorCanvas::ShowDlgPropImg()
{
    if (!m_dialogoPropiedades || !SePuedePintar())
        return;
    TerminaTrazo();
    // Opening the dialog makes no entry by itself; that waits until the dialog calls back.
    m_dialogoPropiedades(m_imagen, this, [this] { m_historia->AddOperacionDeshacer(OpImagen::opPropiedades); });
    UpdateImagen();
}

void ZCImageEditorCanvas::Copiar() { QGuiApplication::clipboard()->setImage(m_imagen->GetImage()); }

void ZCImageEditorCanvas::Cortar()
{
    if (!SePuedePintar())
        return;
    TerminaTrazo();
    // Copied after the stroke has ended, to include it, and before the picture is emptied. With
    // the null picture that remains, the drawing tools begin no stroke.
    Copiar();
    m_historia->AddOperacionDeshacer(OpImagen::opCortar);
    m_imagen->SetImage(QImage());
    UpdateImagen();
}

void ZCImageEditorCanvas::Pegar()
{
    const QImage imagen = QGuiApplication::clipboard()->image();
    // A clipboard without a picture gives a null image, and nothing changes.
    if (imagen.isNull() || !SePuedePintar())
        return;
    TerminaTrazo();
    m_historia->AddOperacionDeshacer(OpImagen::opPegar);
    m_imagen->SetImage(imagen);
    UpdateImagen();
}

// Colours

bool ZCImageEditorCanvas::EstaEnPaleta(const QColor& color)
{
    // Without a palette any colour will do. Otherwise the whole value must match, alpha included.
    if (!TienePaleta() || BuscaColorEnPaleta(color.rgba()) >= 0)
        return true;
    QMessageBox caja(QMessageBox::Information, tr("Atención"),
                     tr("El color especificado no pertenece a la paleta de colores de esta imagen"),
                     QMessageBox::NoButton, this);
    caja.addButton(tr("&Aceptar"), QMessageBox::AcceptRole);
    caja.exec();
    return false;
}

void ZCImageEditorCanvas::setColorDraw1(const QColor& color)
{
    // A refused colour leaves the former one in place.
    if (EstaEnPaleta(color))
        m_color1 = color;
}

void ZCImageEditorCanvas::setColorDraw2(const QColor& color)
{
    if (EstaEnPaleta(color))
        m_color2 = color;
}

// How it is shown

void ZCImageEditorCanvas::AjustaTamano()
{
    const QSize size = m_imagen->GetImage().size() * m_zoom;
    // Equal limits fix the widget at the magnified size: 100 by 50 at zoom 4 is held at 400 by
    // 200.
    setMinimumSize(size);
    setMaximumSize(size);
}

void ZCImageEditorCanvas::UpdateImagen()
{
    resize(m_imagen->GetImage().size() * m_zoom);
    AjustaTamano();
    UpdateBackground();
    update();
}

void ZCImageEditorCanvas::UpdateBackground()
{
    // Each square covers 10 pixels of the picture at any zoom. At zoom 3 it is 30 wide and the
    // tile that repeats is 60.
    const int lado = 10 * m_zoom;
    QPixmap losa(2 * lado, 2 * lado);
    losa.fill(Qt::lightGray);
    QPainter pintor(&losa);
    pintor.fillRect(0, 0, lado, lado, Qt::white);
    pintor.fillRect(lado, lado, lado, lado, Qt::white);
    // The painter must let go of the tile before the brush takes it.
    pintor.end();
    QPalette paleta = palette();
    paleta.setBrush(backgroundRole(), QBrush(losa));
    setPalette(paleta);
    // Qt fills this ground before paintEvent, so it shows wherever the picture is see-through.
    setAutoFillBackground(true);
}

void ZCImageEditorCanvas::setZoomFactor(int zoom)
{
    zoom = qMax(1, zoom);
    if (zoom == m_zoom)
        return;
    // Before the zoom changes, because the points of a stroke are in widget coordinates and would
    // fall on other pixels afterwards.
    TerminaTrazo();
    m_zoom = zoom;
    AjustaTamano();
    UpdateBackground();
    update();
}

void ZCImageEditorCanvas::showGrid(bool rejilla)
{
    m_rejilla = rejilla;
    update();
}

void ZCImageEditorCanvas::paintEvent(QPaintEvent* event)
{
    QPainter pintor(this);
    const QImage& imagen = m_imagen->GetImage();
    const QRect visible = event->rect() & QRect(QPoint(0, 0), imagen.size() * m_zoom);
    // Whole pixels: what is painted does not depend on where the exposed part begins.
    const QRect pixeles = QRect(QPoint(visible.left() / m_zoom, visible.top() / m_zoom),
                                QPoint(visible.right() / m_zoom, visible.bottom() / m_zoom));
    if (!visible.isEmpty())
        pintor.drawImage(QRect(pixeles.topLeft() * m_zoom, pixeles.size() * m_zoom), imagen, pixeles);
    constexpr int ZoomDeRejilla = 4;
    // Below this zoom the lines would hide too much of the picture. The signal goes out with every
    // painting, so the listener follows the zoom without asking.
    if (m_zoom < ZoomDeRejilla) {
        emit showGridEnabled(false);
        return;
    }
    if (m_rejilla && !visible.isEmpty()) {
        // Only the lines in sight
        pintor.setPen(QColor(0, 0, 4));
        for (int x = pixeles.left(); x <= pixeles.right(); ++x)
            pintor.drawLine(x * m_zoom, visible.top(), x * m_zoom, visible.bottom());
        for (int y = pixeles.top(); y <= pixeles.bottom(); ++y)
            pintor.drawLine(visible.left(), y * m_zoom, visible.right(), y * m_zoom);
    }
    emit showGridEnabled(true);
}

// With its scroll bars

ZCImageEditorScrollArea::ZCImageEditorScrollArea(QWidget* parent) : QScrollArea(parent)
{
    setBackgroundRole(QPalette::Dark);
    // The canvas needs the area itself as its parent here, to find it for scrolling.
    m_lienzo = new ZCImageEditorCanvas(this);
    setWidget(m_lienzo);
    connect(m_lienzo, &ZCImageEditorCanvas::toolChanged, this, &ZCImageEditorScrollArea::toolChanged);
    connect(m_lienzo, &ZCImageEditorCanvas::colorDraw1Changed, this, &ZCImageEditorScrollArea::colorDraw1Changed);
    connect(m_lienzo, &ZCImageEditorCanvas::colorDraw2Changed, this, &ZCImageEditorScrollArea::colorDraw2Changed);
    connect(m_lienzo, &ZCImageEditorCanvas::zoomChanged, this, &ZCImageEditorScrollArea::zoomChanged);
    connect(m_lienzo, &ZCImageEditorCanvas::showGridEnabled, this, &ZCImageEditorScrollArea::showGridEnabled);
}

#include "moc_ZCImageEditorCanvas.cpp"
