#pragma once

#include <QWidget>

class QLabel;
class QTreeView;
class QTabWidget;
class ZCDirSitioModel;
class ZCSitio;
class ZCSitiosModel;
class ZCSolucionView;

/// The first page: the solutions that are known, and beside them the boxes of the chosen one, as a list or a diagram.
class PaginaInicio : public QWidget
{
    Q_OBJECT
public:
    explicit PaginaInicio(QWidget* parent = nullptr);

    /// The known solutions have changed.
    void Reinit();

signals:
    void abre(ZCSitio* sitio);
    void conecta();

private:
    void Elige();
    ZCSitio* GetSitio() const;

    QTreeView* m_soluciones;
    QTreeView* m_cajas;
    QTabWidget* m_vistas;
    ZCSolucionView* m_diagrama;
    ZCSitiosModel* m_modeloSoluciones = nullptr;
    ZCDirSitioModel* m_modeloCajas;
    QLabel* m_vacia; ///< says how to begin
};
