/*
 * Opens forms of a solution in real windows and drives them with simulated keys and clicks. Abre
 * loads a record or prepares a new one, hands it to a processor, shows the dialog and leaves the
 * form inside it in m_formulario. Control, Teclea and Pulsa go through that pointer, so they need
 * an open form. CuandoPregunte and Responde are called before the step that brings up a modal
 * dialog, because such a step usually does not return until the dialog is closed.
 */
#pragma once

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/dialogs/ZCFormularioDlg.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/model/ZCMapCaja.h"
#include "core/protocol/ZCGestorEnganchesClient.h"
#include "core/store/ZCMapEstibador.h"
#include "tests/clientgui/BancoVistas.h"

#include <QAbstractButton>
#include <QLineEdit>
#include <QTimer>
#include <QtTest>

/// For tests of forms: they open, and hands type and click in them.
class BancoFormularios : protected BancoVistas
{
protected:
    /// A form of the solution on a stored record, or on a new one. Null when it refuses.
    std::unique_ptr<ZCFormularioDlg> Abre(const char* formulario, const char* tabla, zdir n)
    {
        std::unique_ptr<ZCClientFicha> ficha = m_cliente->NuevaFicha(tabla);
        if (n && !ficha->Leer(n))
            return nullptr;
        // Number 0 stands for a new record: nothing is read, and it starts from its initial
        // contents.
        if (!n)
            ficha->InitContenidos();
        return Abre(formulario, std::move(ficha));
    }
    std::unique_ptr<ZCFormularioDlg> Abre(const char* formulario, std::unique_ptr<ZCClientFicha> ficha)
    {
        auto* procesador = new ZCProcesadorFichaClient(std::move(ficha));
        ZCIdentificadorRef id;
        id.Componer("ribera.zca", ZCIdentificadorPrimario(formulario));
        procesador->InitObjetoMain(GetEstibador()->GetObjeto(moFormulario, id));
        auto dialogo = std::make_unique<ZCFormularioDlg>(nullptr);
        const bool bien = dialogo->InitProcesador(procesador);
        m_formulario = qobject_cast<ZCPVControlFormulario*>(dialogo->GetPVC());
        dialogo->show();
        // On failure the dialog is destroyed here, so a test checks the result before it touches
        // m_formulario.
        return bien && QTest::qWaitForWindowExposed(dialogo.get()) ? std::move(dialogo) : nullptr;
    }

    /// By its path.
    template<class W>
    W* Control(const char* senda)
    {
        return qobject_cast<W*>(m_formulario->GetControl(QString::fromLatin1(senda)));
    }
    /// In place of what stands there.
    void Teclea(const char* control, const QString& texto)
    {
        auto* widget = Control<QWidget>(control);
        QVERIFY(widget);
        widget->setFocus();
        // Marks all the present text, so that the first typed character replaces it.
        QTest::keyClick(widget, Qt::Key_A, Qt::ControlModifier);
        QTest::keyClicks(widget, texto);
    }
    void Pulsa(const char* boton) { QTest::mouseClick(Control<QAbstractButton>(boton), Qt::LeftButton); }
    /// Does something in the dialog that comes, as soon as it is there.
    static void CuandoPregunte(const std::function<void(QWidget*)>& haz)
    {
        // Belongs to the application, so it lives on after this call returns, and looks every 5 ms
        // until a visible modal widget is there.
        auto* reloj = new QTimer(qApp);
        QObject::connect(reloj, &QTimer::timeout, reloj, [reloj, haz] {
            QWidget* modal = qApp->activeModalWidget();
            if (!modal || !modal->isVisible())
                return;
            // Stopped before haz runs: haz can start an event loop of its own, in which the timer
            // would fire again and act twice.
            reloj->stop();
            reloj->deleteLater();
            haz(modal);
        });
        reloj->start(5);
    }
    /// Answers the question that comes.
    void Responde(QMessageBox::StandardButton boton)
    {
        CuandoPregunte([this, boton](QWidget* modal) {
            auto* pregunta = qobject_cast<QMessageBox*>(modal);
            QVERIFY(pregunta && pregunta->button(boton));
            // Taken before the click, which closes the box.
            m_preguntas << pregunta->text();
            pregunta->button(boton)->click();
        });
    }
    /// What people do not type, but imports and older forms leave behind.
    static void PonValoresRaros(ZCRegistro& registro, int cuales)
    {
        const ZCDisenoTabla& diseno = registro.GetDiseno();
        const auto uno = [cuales](const char* mayor, const char* menor) {
            return QString(cuales == 1 ? mayor : menor);
        };
        // With 1 a numeric field gets 1e30 and a text a long run of Z; with 2 they get -1e30 and a
        // mix of blanks, a tag, a tab and an entity.
        for (int i = 0; i < diseno.NumeroCampos(); ++i) {
            const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
            // The code of the record stays as it is; computed, unreadable and object fields are
            // left alone.
            if (!campo.legible || campo.EsFormula() || campo.EsObjeto() || i == diseno.GetCampoCodigo())
                continue;
            if (campo.EsAlfabetico())
                registro.SetCampo(i, uno("ZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZZ", "  <b>a\t&amp; "));
            else if (campo.tipo == tcFecha)
                registro.SetCampo(i, cuales == 1 ? QDate(9999, 12, 31) : QDate(1752, 9, 14));
            else if (campo.tipo == tcNumerico)
                registro.SetCampo(i, ZCDecimal(cuales == 1 ? "1e30" : "-1e30"));
            else if (campo.tipo == tcBooleano)
                registro.SetCampo(i, cuales == 1);
        }
        registro.SetBufferOnlyVie(registro.GetBuffer());
    }
    QPointer<ZCPVControlFormulario> m_formulario;
    QStringList m_preguntas;
};
