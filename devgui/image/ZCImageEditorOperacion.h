#pragma once

#include "core/model/ZCImagen.h"

#include <QColor>
#include <QPoint>

#include <vector>

class ZCImageEditorCanvas;

/// An edit of a picture, with what it takes to undo it: all of the picture, the piece that was drawn on, or another
/// operation. Applying it keeps the opposite, so one record serves undo and redo.
class ZCImageEditorOperacion
{
public:
    enum EOperacionImagen {
        opNinguna = 0,
        opLapiz,
        opPincel,
        opRellenar,
        opGoma,
        opRectangulo,
        opImportar,
        opFormato,
        opPropiedades,
        opEspejoHorizontal,
        opEspejoVertical,
        opGirarIzquierda,
        opGirarDerecha,
        opPegar,
        opCortar,
        opNumeroDeOperaciones
    };
    enum ETipoInfoDeshacer { infoNinguna = 0, infoImagen = 1, infoTrozo = 2, infoPixel = 3, infoInversa = 4 };

    /// What a fill has covered, run by run, and the one colour that all of it had: little even for a photograph.
    struct Relleno
    {
        struct Tramo
        {
            int x, y, ancho;
        };
        std::vector<Tramo> tramos;
        QRgb color = 0;

        QRect GetRect() const;
        qint64 GetBytes() const { return qint64(tramos.size() * sizeof(Tramo)); }
    };

    /// `antes` is the picture before a stroke, `trozo` what the stroke has touched. Other operations are recorded
    /// before they change the picture; `entera` keeps all of it where the opposite would not do.
    ZCImageEditorOperacion(const ZCImageEditorCanvas& lienzo, EOperacionImagen operacion, const QImage& antes,
                           const QRect& trozo, bool entera);
    ZCImageEditorOperacion(EOperacionImagen operacion, Relleno relleno);

    static ETipoInfoDeshacer CalculaTipoInfoDeshacer(EOperacionImagen operacion, const QRect& trozo);
    void AplicaOperacion(ZCImageEditorCanvas&);

    EOperacionImagen GetOperacion() const { return m_operacion; }
    /// The path of its picture, which need not exist.
    QString GetIconoOperacion() const;
    QString GetDescripcionOperacion() const;
    /// The size of the pixels that the operation keeps.
    qint64 GetBytes() const;

private:
    void Guarda(const ZCImageEditorCanvas&, const QImage& de, const QRect& trozo);

    EOperacionImagen m_operacion;
    ETipoInfoDeshacer m_tipo;
    ZCImagen m_imagen; ///< all of it, with its format
    QImage m_trozo;
    QPoint m_donde;
    Relleno m_relleno; ///< in place of a piece
    EOperacionImagen m_inversa = opNinguna;
};
