/*
 * Turns the differences between two map objects into keys and clicks, and reports what still
 * differs afterwards. Abre creates a designer and ties its selection to the inspector; Iguala
 * evens out one object there, and Partes does so for its parts, making the missing ones through
 * the list of parts. Results are strings: empty means success, other text names what failed.
 * Equality is judged first by the bytes that SaveBinary writes. Abre has to come before Dibuja,
 * which works in the open window.
 */
#pragma once

#include "basegui/app/ZCMainWindow.h"
#include "core/kinds/SeccionInforme.h"
#include "core/model/ZCMapCaja.h"
#include "devgui/editors/Editores.h"
#include "devgui/editors/ZCMapObjetoEditView.h"
#include "devgui/editors/values/ZCMapItemsPropiedadModel.h"
#include "devgui/process/ZCOrdenFisicoTabView.h"
#include "tests/devgui/editors/InspectorAMano.h"

#include <QAction>
#include <QScrollArea>

/// Makes an object like another one with the inspector, the list of its parts and the mouse in its designer.
class HechoAMano
{
public:
    HechoAMano()
    {
        // The main window takes ownership of its central widget, so the inspector is never deleted
        // here.
        m_principal.setCentralWidget(m_inspector = new InspectorAMano);
        m_principal.resize(600, 800);
        m_principal.show();
    }

    /// The designer, whose selection the inspector shows.
    template<class Vista>
    Vista* Abre(ZCMapObjeto* objeto)
    {
        // The designer of an earlier call is destroyed here, and pointers to it that Abre returned
        // are no longer valid.
        m_ventana.reset(CreaEditor(objeto, nullptr));
        QObject::connect(m_ventana.get(), &ZCMapObjetoEditView::onMapObjetoSelectChange, m_inspector->GetModelo(),
                         &ZCMapObjetoPropertyModel::setMapObjeto);
        m_ventana->resize(1300, 1300);
        m_ventana->OnViewCreated();
        m_ventana->show();
        // Null when the window is not exposed in time or the editor is no Vista; the designer
        // stays open in both cases.
        return QTest::qWaitForWindowExposed(m_ventana.get()) ? qobject_cast<Vista*>(m_ventana.get()) : nullptr;
    }

    /// Name, identifier and all properties; what did not work.
    QString Iguala(ZCMapObjeto* objeto, ZCMapObjeto* como)
    {
        QMap<QString, QFont> fuentes;
        como->GetCaja()->CargaAllDefinesFontUid(fuentes);
        // Picks the keys for properties with an editor of their own. The kind of editor is asked
        // before the type of data, and the first match decides. An empty list means that there are
        // no special keys for the property.
        const auto teclas = [&](int propiedad, const ZCMapObjeto* de) {
            QStringList pulsa;
            if (de->GetTipoEditorPropiedad(propiedad) == teCampo)
                return InspectorAMano::Escoge(de->Propiedad<ZCFormula>(propiedad).GetTexto().mid(1));
            if (de->GetTipoEditorPropiedad(propiedad) == teBits)
                return Marcas(objeto, propiedad, de);
            if (de->GetTipoDeDatoPropiedad(propiedad) == tdReferenciaTotal)
                return EnArbol(objeto, propiedad, de);
            if (de->GetTipoDeDatoPropiedad(propiedad) == tdListaTextos)
                return UnoEnCadaLinea(de->Propiedad<QStringList>(propiedad));
            if (de->GetTipoDeDatoPropiedad(propiedad) == tdColor)
                return PorSusPartes(de->Propiedad<ZCColor>(propiedad).getColor());
            if (de->GetTipoDeDatoPropiedad(propiedad) != tdFont)
                return pulsa;
            // After the system's font and one of one's own, the menu has those of the solution.
            const int cual = fuentes.keys().indexOf(de->Propiedad<ZCFont>(propiedad).getDefine());
            pulsa.append(QStringLiteral("F4"));
            // The place is counted among the sorted keys of the map. The first define takes three
            // presses of Down, the third takes five, and one that is not in the map gives -1 and
            // so two.
            for (int i = 0; i < cual + 3; ++i)
                pulsa.append(QStringLiteral("Down"));
            pulsa.append(QStringLiteral("Return"));
            return pulsa;
        };
        ZCMapObjetoPropertyModel* modelo = m_inspector->GetModelo();
        // This has to come first, since the indexes asked for below belong to the object that the
        // model shows.
        modelo->setMapObjeto(objeto);
        if (objeto->GetNombre() != como->GetNombre() &&
            !m_inspector->Edita(modelo->GetIndex(pcNombre, 1), InspectorAMano::Teclea(como->GetNombre())))
            return QStringLiteral("Nombre");
        // Only a part has its identifier typed. A top object keeps the one it was made with, and
        // Difieren compares identifiers for parts only.
        if (objeto->EsSubObjeto() && objeto->GetIdentificador() != como->GetIdentificador() &&
            !m_inspector->Edita(modelo->GetIndex(pcIdentificador, 1),
                                InspectorAMano::Teclea(como->GetIdentificador().GetTexto())))
            return QStringLiteral("Identificador");
        if (objeto->GetComentarios() != como->GetComentarios() &&
            !m_inspector->Edita(modelo->GetIndex(pcComentarios, 1), InspectorAMano::Teclea(como->GetComentarios())))
            return QStringLiteral("Comentarios");
        const QString falla = m_inspector->Iguala(objeto, como, teclas);
        // Keys that were accepted may still have set another value, so the two objects are
        // compared once more.
        return falla.isEmpty() ? Difieren(objeto, como) : falla;
    }

    /// A new part, from the list of parts.
    ZCMapObjeto* Parte(ZCMapObjeto* de, EMITipoMapObjeto kind)
    {
        m_partes.SetMapObjeto(de);
        // The new part is found by comparing the lists before and after, so it does not matter
        // where it was inserted. Null means that the action made none.
        const QList<ZCMapObjeto*> antes = GetPartes(de, kind);
        m_partes.GetActionNuevoSubObjeto(kind)->trigger();
        for (ZCMapObjeto* parte : GetPartes(de, kind))
            if (!antes.contains(parte))
                return parte;
        return nullptr;
    }
    /// All that the other one has of a kind, beginning with those that are there; what did not work.
    QString Partes(ZCMapObjeto* de, const ZCMapObjeto* como, EMITipoMapObjeto kind)
    {
        const QList<ZCMapObjeto*> originales = GetPartes(como, kind);
        for (int i = 0; i < originales.size(); ++i) {
            // The list is read anew in each pass because it grows. Beyond its end value() gives
            // null, and a part is made. Parts that de has in excess are neither removed nor
            // reported here; Difieren with conPartes finds them.
            ZCMapObjeto* parte = GetPartes(de, kind).value(i);
            if (!parte)
                parte = Parte(de, kind);
            const QString falla = parte ? Iguala(parte, originales.at(i)) : QStringLiteral("no part");
            if (!falla.isEmpty())
                return originales.at(i)->GetIdentificador().GetTexto() + QStringLiteral(": ") + falla;
        }
        return {};
    }

    /// With the palette and the mouse. The new control is what the inspector then shows.
    ZCMapObjeto* Dibuja(const QString& tipo, QWidget* lienzo, const QRect& rect)
    {
        QCoreApplication::processEvents(); // the designer may still follow what was done before
        for (QAction* accion : m_ventana->findChildren<QAction*>())
            if (accion->text() == tipo && accion->isCheckable())
                accion->trigger();
        // Scrolling moves the canvas within the window, so it has to happen before the origin is
        // worked out.
        m_ventana->findChild<QScrollArea*>()->ensureWidgetVisible(lienzo, 0, 0);
        const QPoint origen = lienzo->mapTo(m_ventana.get(), QPoint());
        QWindow* ventana = m_ventana->windowHandle();
        // The corners of a QRect are inclusive: a control of 100 by 30 at 10,10 is dragged from
        // 10,10 to 109,39.
        QTest::mousePress(ventana, Qt::LeftButton, {}, origen + rect.topLeft());
        QTest::mouseMove(ventana, origen + rect.center());
        QTest::mouseMove(ventana, origen + rect.bottomRight());
        QTest::mouseRelease(ventana, Qt::LeftButton, {}, origen + rect.bottomRight());
        return m_inspector->GetModelo()->GetMapObjetoMostrado();
    }

    /// Where two objects differ, with all their parts; empty when they are equal.
    static QString Difieren(const ZCMapObjeto* uno, const ZCMapObjeto* otro, bool conPartes = false)
    {
        // Equal bytes settle it at once. Otherwise the rest looks for what to name, and the result
        // can still be empty, as for two objects that differ only in their own identifier.
        if (Flujo(uno) == Flujo(otro))
            return {};
        QStringList distintas;
        if (uno->GetNombre() != otro->GetNombre())
            distintas.append(QStringLiteral("Nombre"));
        if (uno->GetComentarios() != otro->GetComentarios())
            distintas.append(QStringLiteral("Comentarios"));
        // Properties are compared by trial on a copy, so uno stays as it is. Each value of otro is
        // written into the copy, and if that changes its bytes, the values were different.
        const std::unique_ptr<ZCMapObjeto> copia(uno->Copia());
        for (int i = 0; i < uno->GetNumeroPropiedades(); ++i) {
            const QByteArray antes = Flujo(copia.get());
            copia->SetDataPropiedadFrom(i, otro);
            QString nombre;
            uno->GetNombrePropiedad(i, nombre);
            if (Flujo(copia.get()) != antes)
                distintas.append(nombre);
        }
        // The kinds are those that otro can hold, and parts are matched by position. A different
        // count is reported, and the pairs that exist are still compared.
        for (EMITipoMapObjeto kind : conPartes ? otro->GetTiposSubcajas() : QList<EMITipoMapObjeto>()) {
            const QList<ZCMapObjeto*> unas = GetPartes(uno, kind), otras = GetPartes(otro, kind);
            if (unas.size() != otras.size())
                distintas.append(QStringLiteral("%1 parts for %2").arg(unas.size()).arg(otras.size()));
            for (int i = 0; i < qMin(unas.size(), otras.size()); ++i) {
                const QString parte = Difieren(unas.at(i), otras.at(i), true);
                // A part that differs only in its identifier is reported too, with nothing after
                // the colon.
                if (!parte.isEmpty() || unas.at(i)->GetIdentificador() != otras.at(i)->GetIdentificador())
                    distintas.append(otras.at(i)->GetIdentificador().GetTexto() + QStringLiteral(": ") + parte);
            }
        }
        return distintas.join(QStringLiteral(", "));
    }

    ZCMapObjetoEditView* GetVentana() const { return m_ventana.get(); }
    ZCMapObjeto* GetMostrado() const { return m_inspector->GetModelo()->GetMapObjetoMostrado(); }

    /// What people have made of a kind, in their order, or by identifier.
    static QList<ZCMapObjeto*> GetPartes(const ZCMapObjeto* de, EMITipoMapObjeto kind)
    {
        QList<ZCMapObjeto*> partes;
        for (int i = 0; i < de->GetNumeroObjetos(kind); ++i)
            if (ZCMapObjeto* parte = de->GetObjetoEn(kind, i); !parte->EsObjetoAuto())
                partes.append(parte);
        return partes;
    }

private:
    /// Red, green and blue, in the dialog of colours.
    static QStringList PorSusPartes(const QColor& color)
    {
        // Values go in single quotes, which sets them apart from names of keys. The colour
        // 255,128,0 gives F4, Tab, '255', Tab, '128', Tab, '0', Return.
        QStringList teclas{QStringLiteral("F4")};
        for (int parte : {color.red(), color.green(), color.blue()})
            teclas << QStringLiteral("Tab") << QStringLiteral("'%1'").arg(parte);
        return teclas << QStringLiteral("Return");
    }
    static QStringList UnoEnCadaLinea(const QStringList& textos)
    {
        // Each text gets a Return before it, and then the first Return becomes the F4 that opens
        // the editor: a and b give F4, 'a', Return, 'b', Ctrl+Return. There must be at least one
        // text, as replace needs an element.
        QStringList teclas;
        for (const QString& texto : textos)
            teclas << QStringLiteral("Return") << QLatin1Char('\'') + texto + QLatin1Char('\'');
        teclas.replace(0, QStringLiteral("F4"));
        return teclas << QStringLiteral("Ctrl+Return");
    }
    /// Ticks what the other one has.
    static QStringList Marcas(const ZCMapObjeto* objeto, int propiedad, const ZCMapObjeto* como)
    {
        ZCEnumList bits;
        como->GetItemsPropiedad(propiedad, bits);
        const uint antes = objeto->Propiedad<quint8>(propiedad);
        const uint despues = como->Propiedad<quint8>(propiedad);
        QStringList teclas{QStringLiteral("F4")};
        for (const QVariant& bit : qAsConst(bits.valores)) {
            // Space goes only to bits that differ. From 5 to 6 the difference is 3, so the rows of
            // bits 1 and 2 are toggled and the row of bit 4 is only passed.
            if ((antes ^ despues) & bit.toUInt())
                teclas.append(QStringLiteral("Space"));
            teclas.append(QStringLiteral("Down"));
        }
        return teclas << QStringLiteral("Return");
    }
    /// The way to an object in the tree of those that are offered: past the boxes, which are open, to its kind, and
    /// down from there.
    static QStringList EnArbol(const ZCMapObjeto* objeto, int propiedad, const ZCMapObjeto* como)
    {
        ZCMapItemsPropiedadModel modelo;
        modelo.SetMapObjeto(objeto, propiedad, true);
        const QModelIndex elegido =
            modelo.GetIndexObjeto(como->Propiedad<ZCIdentificadorTotal>(propiedad).GetMapObjeto());
        const QModelIndex clase = elegido.parent();
        QStringList teclas{QStringLiteral("F4"), QStringLiteral("Home")};
        const auto baja = [&teclas](int filas) {
            for (int i = 0; i < filas; ++i)
                teclas.append(QStringLiteral("Down"));
        };
        // Each earlier box takes one row for itself and one for each of its kinds, which are still
        // closed. For the third object of the first kind in the second box, after a box with two
        // kinds, that is 3 and 1 times Down, Right, and 3 times Down.
        for (int caja = 0; caja < clase.parent().row(); ++caja)
            baja(1 + modelo.rowCount(modelo.index(caja, 0)));
        // Without a parent for the chosen object the keys are just F4, Home and Return, which take
        // the first row.
        if (clase.isValid()) {
            baja(1 + clase.row());
            teclas.append(QStringLiteral("Right"));
            baja(1 + elegido.row());
        }
        return teclas << QStringLiteral("Return");
    }
    static QByteArray Flujo(const ZCMapObjeto* objeto)
    {
        QByteArray datos;
        QDataStream s(&datos, QIODevice::WriteOnly);
        s.setVersion(QDataStream::Qt_5_4);
        objeto->SaveBinary(s);
        return datos;
    }

    ZCMainWindow m_principal{QStringLiteral("hecho_a_mano")};
    InspectorAMano* m_inspector;
    ZCOrdenFisicoTabView m_partes;
    // Declared last and so destroyed first: the designer goes while the inspector it is connected
    // to still exists.
    std::unique_ptr<ZCMapObjetoEditView> m_ventana;
};
