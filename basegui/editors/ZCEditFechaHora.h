#pragma once

#include "basegui/editors/ZCCampoTecleado.h"
#include "basegui/editors/ZCFormatoFecha.h"

#include <QPointer>

class QToolButton;
class ZCEditorPopup;

/// What the editors of dates and times have in common. They can be empty. Text is read when Enter or the focus leaves
/// it; what is no date stays, marked as wrong, and the value is the former one. The arrow keys step the part to which
/// people have gone, and with Ctrl always one; F4 or Alt+Down opens the calendar.
class ZCEditFechaHora : public ZCCampoTecleado
{
    Q_OBJECT
    Q_PROPERTY(QDateTime dateTime READ dateTime WRITE setDateTime NOTIFY dateTimeChanged)
    Q_PROPERTY(QDate date READ date WRITE setDate NOTIFY dateChanged)
    Q_PROPERTY(QTime time READ time WRITE setTime NOTIFY timeChanged)
    Q_PROPERTY(QString displayFormat READ displayFormat WRITE setDisplayFormat)
    Q_PROPERTY(bool calendarPopup READ calendarPopup WRITE setCalendarPopup)
    Q_PROPERTY(QDate minimumDate READ minimumDate WRITE setMinimumDate)
    Q_PROPERTY(QDate maximumDate READ maximumDate WRITE setMaximumDate)
public:
    /// Null values while the editor is empty. What is being typed already counts when it can be read.
    QDateTime dateTime() const;
    QDate date() const;
    QTime time() const;
    bool isNull() const { return !ValorActual().isValid(); }

    QString displayFormat() const { return m_formato.GetFormato(); }
    /// Empty for the format of the language.
    void setDisplayFormat(const QString& formato);
    bool calendarPopup() const { return m_botonCalendario; }
    void setCalendarPopup(bool calendario);
    QDate minimumDate() const { return m_minimo; }
    QDate maximumDate() const { return m_maximo; }
    /// Null dates for no limit.
    void setMinimumDate(const QDate& fecha);
    void setMaximumDate(const QDate& fecha);

    QString GetMotivo() const override;
    /// The century that two digits of a year have got, when people may mean the one before.
    QString GetAviso() const override;
    void stepBy(int pasos) override;
    void clear() override;
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override;

public slots:
    void setDateTime(const QDateTime& valor);
    void setDate(const QDate& fecha);
    void setTime(const QTime& hora);
    void muestraCalendario();

signals:
    void dateTimeChanged(const QDateTime& valor);
    void dateChanged(const QDate& fecha);
    void timeChanged(const QTime& hora);

protected:
    enum EPartes { Fecha = 1, Hora = 2 };
    ZCEditFechaHora(int partes, QWidget* parent);

    QValidator::State validate(QString& texto, int& pos) const override;
    StepEnabled stepEnabled() const override;
    bool TienePartes() const override { return true; }
    bool event(QEvent* evento) override;
    void keyPressEvent(QKeyEvent* event) override;
    void resizeEvent(QResizeEvent* event) override;
    void showEvent(QShowEvent* event) override;
    void changeEvent(QEvent* event) override;

private:
    /// What is shown or being typed, as `ZCFormatoFecha` has it.
    QDateTime ValorActual() const;
    QDateTime Lee(const QString& texto, const QDate& hoy = QDate::currentDate()) const;
    /// The date that stands there, when two digits of its year have led more than a year ahead, and could be those of
    /// 100 years before; else null.
    QDate FechaDudosa() const;
    void PonValor(const QDateTime& valor);
    void Interpreta() override;
    void Muestra() override;
    void ColocaBoton();

    int m_partes;
    ZCFormatoFecha m_formato;
    bool m_formatoPropio = false;
    QDateTime m_valor;
    QDate m_dudosa; ///< the last one that was typed, when it is one of those
    QDate m_minimo;
    QDate m_maximo;
    QToolButton* m_botonCalendario = nullptr;
    QPointer<ZCEditorPopup> m_popup;
};
