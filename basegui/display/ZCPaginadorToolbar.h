#pragma once

#include <QToolBar>

class ZNumberSpinBox;
class QLabel;

/// Leafs through numbered pages: first, previous, a number to type, next, last.
class ZCPaginadorToolbar : public QToolBar
{
    Q_OBJECT
public:
    enum EBotones { Primera = 1, Anterior = 2, Numero = 4, Total = 8, Siguiente = 16, Ultima = 32, Todos = 255 };

    /// The current page counts from 1.
    ZCPaginadorToolbar(quint32 paginas, QWidget* parent, quint32 actual = 1, quint32 botones = Todos);

    quint32 GetPaginaActual() const { return m_actual; }
    quint32 GetTotalPaginas() const { return m_total; }
    /// Does not emit `numPaginaChanged`.
    void SetPaginaActual(quint32 pagina);
    void SetTotalPaginas(quint32 paginas);

signals:
    /// The user went to a page.
    void numPaginaChanged(quint32 pagina);

private:
    void VeA(quint32 pagina);
    void Actualiza();

    quint32 m_total;
    quint32 m_actual;
    QAction* m_primera;
    QAction* m_anterior;
    QAction* m_siguiente;
    QAction* m_ultima;
    ZNumberSpinBox* m_numero;
    QLabel* m_textoTotal;
};
