#pragma once

#include "core/model/ZCColor.h"
#include "core/values/ZCEnumList.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyProxyModel.h"
#include "devgui/editors/inspector/ZCMapObjetoPropertyTreeView.h"
#include "tests/devgui/editors/Teclado.h"

/// The inspector, in which values are typed and chosen as people do it.
class InspectorAMano : public ZCMapObjetoPropertyTreeView
{
public:
    InspectorAMano() : m_modelo(new ZCMapObjetoPropertyModel(this)), m_visibles(new ZCMapObjetoPropertyProxyModel(this))
    {
        m_visibles->setSourceModel(m_modelo);
        setModel(m_visibles);
        QApplication::setKeyboardInputInterval(60000); // a word is one search, however slowly it is typed
    }

    static QStringList Teclea(const QString& texto)
    {
        return {QStringLiteral("Ctrl+A"),
                texto.isEmpty() ? QStringLiteral("Delete") : QLatin1Char('\'') + texto + QLatin1Char('\''),
                QStringLiteral("Return")};
    }
    static QStringList Escoge(const QString& texto)
    {
        return {QStringLiteral("F4"), QLatin1Char('\'') + texto + QLatin1Char('\''), QStringLiteral("Return")};
    }

    /// Opens a cell of any view and presses these keys.
    static bool EditaEn(QAbstractItemView* vista, const QModelIndex& celda, const QStringList& teclas)
    {
        vista->window()->activateWindow();
        if (!celda.isValid() || !QTest::qWaitForWindowActive(vista->window()))
            return false;
        if (auto* arbol = qobject_cast<QTreeView*>(vista))
            arbol->expand(celda.parent());
        vista->setFocus();
        vista->setCurrentIndex(QModelIndex()); // what is put back after a reload is current, but not open
        vista->setCurrentIndex(celda);
        if (QApplication::focusWidget() == vista)
            QTest::keyClick(vista, Qt::Key_F2);
        if (!QApplication::focusWidget() || QApplication::focusWidget() == vista)
            return false;
        Teclado teclado(teclas);
        for (int i = 0; i < 12000 && !teclado.HaTerminado(); ++i)
            QTest::qWait(5);
        while (QWidget* popup = QApplication::activePopupWidget())
            popup->close();
        return teclado.HaTerminado();
    }

    /// The same in the inspector, for a cell of its model.
    bool Edita(const QModelIndex& fuente, const QStringList& teclas)
    {
        return EditaEn(this, m_visibles->mapFromSource(fuente), teclas);
    }

    /// Gives an object what another one has; the name of a property with which that did not work. `teclas` answers the
    /// keys for editors that are neither typed in nor lists.
    template<class Teclas>
    QString Iguala(ZCMapObjeto* objeto, ZCMapObjeto* como, const Teclas& teclas)
    {
        QStringList textos;
        m_modelo->setMapObjeto(como);
        for (int i = 0; i < como->GetNumeroPropiedades(); ++i)
            textos.append(TextoDe(m_modelo->GetIndex(i, 1)));
        // One property may admit another one; and a window that follows a change may take an editor away.
        constexpr int vueltas = 5;
        bool editada = true;
        for (int vuelta = 0; vuelta < vueltas && editada; ++vuelta) {
            editada = false;
            for (int i = 0; i < objeto->GetNumeroPropiedades(); ++i) {
                if (editada)
                    QCoreApplication::processEvents();
                if (m_modelo->GetMapObjetoMostrado() != objeto)
                    m_modelo->setMapObjeto(objeto);
                const QString& texto = textos.at(i);
                const QModelIndex celda = m_modelo->GetIndex(i, 1);
                if (TextoDe(celda) == texto || !(celda.flags() & Qt::ItemIsEditable) ||
                    !m_visibles->mapFromSource(celda).isValid())
                    continue;
                ZCEnumList ofrecidos;
                objeto->GetItemsPropiedad(i, ofrecidos);
                const bool lista = !ofrecidos.textos.isEmpty() || objeto->GetTipoDeDatoPropiedad(i) == tdBool;
                QStringList pulsa = teclas(i, como);
                if (pulsa.isEmpty())
                    pulsa = lista ? Escoge(texto) : Teclea(texto);
                QString nombre;
                objeto->GetNombrePropiedad(i, nombre);
                if (!Edita(celda, pulsa) && vuelta == vueltas - 1)
                    return nombre;
                editada = true;
            }
        }
        m_modelo->setMapObjeto(objeto);
        return {};
    }

    ZCMapObjetoPropertyModel* GetModelo() const { return m_modelo; }

private:
    /// What a cell shows; of a colour, what tells it from others.
    static QString TextoDe(const QModelIndex& celda)
    {
        const QVariant valor = celda.data();
        return valor.canConvert<ZCColor>() ? valor.value<ZCColor>().GetDescripcion() : valor.toString();
    }

    ZCMapObjetoPropertyModel* m_modelo;
    ZCMapObjetoPropertyProxyModel* m_visibles;
};
