#pragma once

#include "core/model/ZCMapObjeto.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "examples/ribera/Solucion.h"
#include "programs/zdevelop/ZCDevelopApplication.h"
#include "programs/zdevelop/ZCMainWindowDevelop.h"

#include <QAbstractItemView>
#include <QDockWidget>
#include <QPair>

#include <initializer_list>

/// For tests: the window of `zdevelop` with the sample solution, without a server. What is done there comes by mouse
/// and keyboard, and reaches the window before it reaches a widget.
class Taller
{
public:
    Taller();
    ~Taller();

    ZCMainWindowDevelop& GetVentana() { return m_ventana; }
    ZCMapCaja* GetDatos() const { return m_solucion.datos; }
    ZCMapCaja* GetAplicacion() const { return m_solucion.aplicacion; }
    /// By the way from its box; null when it has gone.
    static ZCMapObjeto* Busca(const ZCMapCaja*, std::initializer_list<QPair<EMITipoMapObjeto, const char*>>);
    /// As when somebody else has saved it: all its objects are made anew.
    static void Relee(ZCMapCaja*);

    /// One key with those that are held, such as Qt::CTRL + Qt::Key_Z.
    static void Tecla(int tecla);
    static void Teclea(const QString& texto);
    /// A command of the menus, by its text.
    QAction* GetOrden(const char* texto) const;
    static void Pulsa(QAbstractItemView*, const QModelIndex&, Qt::KeyboardModifiers = {});
    static void PulsaDosVeces(QAbstractItemView*, const QModelIndex&);

    /// One of a panel's own commands, by its button or menu.
    void PulsaOrden(const char* panel, const char* texto);
    /// The start page, which has no history.
    void VeAInicio();

    /// Chosen in the gallery of "Nuevo objeto".
    ZCMapObjeto* Crea(ZCMapCaja*, EMITipoMapObjeto);
    /// A main object, in "Objetos".
    void Senala(const ZCMapObjeto*);
    /// Its window, by a double click there.
    void Abre(const ZCMapObjeto*);
    /// Into a value of the object that "Propiedades" shows, from the click to Return. False when nothing opens there.
    template<class Propiedad>
    bool Escribe(Propiedad propiedad, const QString& texto)
    {
        DaTeclado();
        return Escribe(GetPropiedades()->GetIndex(propiedad, 1), texto);
    }
    template<class Propiedad>
    bool PulsaPropiedad(Propiedad propiedad)
    {
        DaTeclado();
        return Pulsa(GetPropiedades()->GetIndex(propiedad, 1));
    }
    /// What "Propiedades" shows.
    ZCMapObjeto* GetMostrado() const;

    template<class T>
    T* EnPanel(const char* panel) const
    {
        return m_ventana.findChild<QDockWidget*>(QString::fromUtf8(panel))->findChild<T*>();
    }

private:
    /// To the window, which a question may have left without it.
    static void DaTeclado();
    ZCMapObjetoPropertyModel* GetPropiedades() const;
    bool Pulsa(const QModelIndex& propiedad);
    bool Escribe(const QModelIndex& propiedad, const QString& texto);

    ZCDevelopApplication m_aplicacion;
    const Solucion m_solucion;
    ZCMainWindowDevelop m_ventana;
};
