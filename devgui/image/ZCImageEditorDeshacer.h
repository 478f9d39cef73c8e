#pragma once

#include "devgui/image/ZCImageEditorOperacion.h"

#include <QAction>
#include <QMenu>
#include <QRect>

#include <deque>
#include <memory>

/// The history of an image editor: 64 operations and a gigabyte of pixels. The oldest go, the newest always stays.
class ZCImageEditorDeshacer : public QObject
{
    Q_OBJECT
public:
    using Operacion = ZCImageEditorOperacion;
    using Pila = std::deque<std::unique_ptr<Operacion>>; ///< the newest last

    explicit ZCImageEditorDeshacer(ZCImageEditorCanvas* canvas);

    /// A stroke begins: keeps what the picture was.
    void BeginAddOperacionDeshacer(Operacion::EOperacionImagen);
    bool HayPendiente() const { return m_pendiente != Operacion::opNinguna; }
    /// The stroke has touched the square around a pixel.
    void CalculaRectanguloDeshacer(int x, int y, int border);
    void SetRectangulo(const QRect& rect) { m_trozo = rect; }
    void SetRelleno(Operacion::Relleno relleno);
    static int CalculaBordeRectDeshacer(int penWidth) { return penWidth; }
    /// The stroke has ended.
    void TerminaPendiente();
    /// Puts back what it has drawn, and forgets it.
    void AbandonaPendiente();
    /// To be called before the picture changes in any other way.
    void AddOperacionDeshacer(Operacion::EOperacionImagen, bool entera = false);
    /// For another picture.
    void Olvida();

    /// Of pixels, in the operations that can be undone.
    qint64 m_bytesMaximos = Q_INT64_C(1) << 30;

    const Pila& GetPila(bool deshacer) const { return deshacer ? m_deshacer : m_rehacer; }
    QAction* CreaActionDeshacer(QObject* parent) { return CreaAction(parent, true); }
    QAction* CreaActionRehacer(QObject* parent) { return CreaAction(parent, false); }

public slots:
    void Deshacer(int nNivel);
    void Deshacer() { Deshacer(1); }
    void Rehacer(int nNivel);
    void Rehacer() { Rehacer(1); }
    void UpdateActions();

signals:
    void EnableDeshacerChanged(bool bEnabled);
    void EnableRehacerChanged(bool bEnabled);
    void TextoDeshacerChanged(QString szTexto);
    void TextoRehacerChanged(QString szTexto);
    void Changed();

private:
    static constexpr std::size_t Limite = 64;

    void Apila(Operacion::EOperacionImagen, bool entera);
    void OlvidaPrimera();
    void Pasa(Pila& de, Pila& a, int niveles);
    QAction* CreaAction(QObject* parent, bool deshacer);

    ZCImageEditorCanvas* m_lienzo;
    Pila m_deshacer;
    Pila m_rehacer;
    bool m_perdidas = false; ///< the first state can no longer be had back
    QImage m_foto;           ///< of the picture before the stroke; its memory is used again
    QRect m_trozo;
    Operacion::Relleno m_relleno; ///< when a fill takes less than its piece of the picture
    Operacion::EOperacionImagen m_pendiente = Operacion::opNinguna;
};

/// The operations that can be undone, or done again, the newest first; choosing one takes all before it along.
class ZCMenuDeshacer : public QMenu
{
    Q_OBJECT
public:
    ZCMenuDeshacer(ZCImageEditorDeshacer*, bool deshacer);

public slots:
    void UpdateItems();

private:
    ZCImageEditorDeshacer* m_historia;
    const bool m_esDeshacer;
};

class ZCActionDeshacer : public QAction
{
    Q_OBJECT
public:
    using QAction::QAction;

public slots:
    void SetTextSlot(QString szText) { setText(szText); }
};
