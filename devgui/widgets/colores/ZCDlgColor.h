#pragma once

#include "core/model/ZCColor.h"
#include "core/model/ZCGestorPaletas.h"

#include <QDialog>
#include <QIcon>

class QComboBox;
class QRadioButton;
class QSpinBox;
class QStackedLayout;
class QTreeWidget;
class QVBoxLayout;
class ZCFrameColor;
class ZCPaletaWidget;

/// A swatch with an edge, so that it is seen on its own colour, too, and the same in a chosen row.
QIcon MuestraConBorde(const QColor&, int lado);

/// Chooses a colour of the project: a fixed one from swatches or by its parts, or a role of a palette of the system or
/// of the project.
class ZCDlgColor : public QDialog
{
    Q_OBJECT
public:
    explicit ZCDlgColor(QWidget* padre = nullptr, Qt::WindowFlags flags = Qt::WindowFlags());

    /// Runs the dialog; the colour changes only when it is accepted. With `propios` the user's own colours are not
    /// those that all dialogs share, but this list.
    static int getColor(ZCColor& color, QWidget* padre, const ZCGestorPaletas* paletas,
                        QList<QColor>* propios = nullptr);
    /// The colours that the user has put aside, from the settings.
    static QList<QColor> getCustomColorList();

    /// The project's palettes, which stay the caller's; null for none.
    void setPaletas(const ZCGestorPaletas* paletas);
    void setPaletasSistema() { setPaletas(nullptr); }
    void seleccionaColor(const ZCColor& color);
    /// A colour that cannot be shown, as that of a palette that is not there, stays until another one is chosen.
    void getColorSelected(ZCColor& color) const;

protected slots:
    void accept() override;
    void cambiaColor(QColor color);
    void eligeColor();
    void eliminaColorPersonalizados();
    void insertaColorPersonalizados();
    void muestraModoRGB(bool bMostrar);
    void muestraModoPaletas(bool bMostrar);
    void onChangePaleta(int nIndex);
    void onSelectionChangedPaleta();

private:
    QLayout* CreaCabecera();
    QWidget* CreaPaginaRGB();
    QWidget* CreaPaginaPaletas();
    ZCPaletaWidget* CreaMuestras(QVBoxLayout* columna, const QString& titulo, QList<QColor>* colores, int filas,
                                 int columnas);
    const QPalette* GetPaleta(int indice) const;
    ZCColor GetMostrado() const;
    void SeleccionaRol(int rol);

    QList<QColor> m_sistema;
    QList<QColor> m_tipicos;
    QList<QColor> m_personalizados;
    bool m_propios = false; ///< the caller's, not those of the settings
    ZCGestorPaletas m_paletasSistema;
    const ZCGestorPaletas* m_paletas = nullptr;

    ZCColor m_mostrado; ///< at first
    ZCColor m_dado;     ///< what that stands for

    QRadioButton* m_modoRGB;
    QRadioButton* m_modoPaletas;
    ZCFrameColor* m_vista;
    QSpinBox* m_partes[3]; ///< red, green, blue
    QStackedLayout* m_paginas;
    ZCPaletaWidget* m_muestrasSistema;
    ZCPaletaWidget* m_muestrasTipicos;
    ZCPaletaWidget* m_muestrasPersonalizados;
    QComboBox* m_comboPaletas;
    QTreeWidget* m_roles;
};
