#pragma once

#include <QHash>
#include <QObject>
#include <QPointer>
#include <QSet>
#include <QStringList>
#include <QTreeView>

#include <functional>

/// The place in a tree: current row, selection, open folders and scroll position, found again after its rows were made
/// anew or those of something similar took their place.
class LugarArbol : public QObject
{
    Q_OBJECT
public:
    /// Names a row among its siblings. By default its text in the first column does.
    using Clave = std::function<QString(const QModelIndex&)>;

    /// Owned by the view.
    explicit LugarArbol(QTreeView* arbol, Clave clave = Clave());

    bool IsEmpty() const { return m_vacio; }
    void Guarda();
    /// Opens no editor and takes no keyboard. Does nothing before the first Guarda().
    void Repone();
    /// From now on by itself at each reset of the view's model.
    void Sigue();
    /// The rows are lines that people write: new ones are unfolded, and a neighbour stands in for a current or selected
    /// one that has gone.
    void SonLineas() { m_lineas = true; }

private:
    using Senda = QStringList;
    Senda GetSenda(const QModelIndex&) const;
    QModelIndex Busca(const Senda&) const;
    QModelIndex BuscaHijo(const QModelIndex& padre, const QString& clave) const;
    QString GetClave(const QModelIndex&) const;
    void GuardaAbiertas(const QModelIndex& padre, const Senda& senda);
    void AbreNuevas(const QModelIndex& padre, const Senda& senda);
    QModelIndex GetVecina() const;

    QTreeView* m_arbol;
    Clave m_clave;
    bool m_vacio = true;
    bool m_lineas = false;
    Senda m_actual;
    int m_fila = 0;
    int m_columna = 0;
    QList<Senda> m_seleccion;
    QList<Senda> m_abiertas;                                 ///< a parent before its children
    QSet<Senda> m_cerradas;                                  ///< only of lines
    mutable QHash<QModelIndex, QHash<QString, int>> m_filas; ///< by parent, while the place is put back
    int m_vertical = 0;
    int m_horizontal = 0;
};
