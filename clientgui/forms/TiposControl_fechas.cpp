/*
 * Connects editors of dates, times and both together, and a calendar, to fields of the record.
 * Each table reads the value in its own Qt type, puts it into the widget, reads it back from there
 * and wraps it in a ZCDato to write it. The editors that hold a day also get limits as they are
 * made. The three editors take a read-only function, and the calendar goes without one.
 */
#include "basegui/display/ZCCalendar.h"
#include "basegui/editors/ZDateEditBrowser.h"
#include "basegui/editors/ZDateTimeEditBrowser.h"
#include "basegui/editors/ZTimeEditBrowser.h"
#include "clientgui/forms/TiposControl_comun.h"

// Dates and times. An empty one is a null value.

namespace {

QVariant FechaDe(ZCPVControlFormulario& f, const ControlDeFormulario& c)
{
    return f.GetResultContenidoControl(c.objeto).GetFecha();
}

// For editors that hold a day. The limits have to wait for CreaEditor, since EditorDe finds the
// editor through c.
template<class Solo, class ConBoton>
QWidget* CreaEditorDeDia(ZCPVControlFormulario& f, ControlDeFormulario& c, const char* signal, const char* slot)
{
    QWidget* widget = CreaEditor<Solo, ConBoton>(f, c, signal, slot);
    // Asking for ZCEditFechaHora lets one call serve the date editor and the editor of date and
    // time.
    PonLimites(*EditorDe<ZCEditFechaHora>(c), f.GetMapEscritoControl(c.objeto));
    return widget;
}

} // namespace

// toDate() turns an empty QVariant into a null QDate, so no value at all and an empty date reach
// the editor alike.
const TipoDeControl tipoEdicionFecha = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        return CreaEditorDeDia<ZDateEdit, ZDateEditBrowser>(f, c, SIGNAL(dateChanged(QDate)),
                                                            SLOT(onDateChanged(QDate)));
    },
    nullptr,
    FechaDe,
    [](ControlDeFormulario& c, const QVariant& valor) { EditorDe<ZDateEdit>(c)->setDate(valor.toDate()); },
    [](const ControlDeFormulario& c) { return QVariant(EditorDe<ZDateEdit>(c)->date()); },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& valor) {
        // An emptied editor gives a null date, and that is written like another date.
        f.ControlToFicha(c.objeto, ZCDato(valor.toDate()));
    },
    SoloLecturaTecleado,
};

// Calls CreaEditor directly, so a time gets no limits.
const TipoDeControl tipoEdicionHora = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        return CreaEditor<ZTimeEdit, ZTimeEditBrowser>(f, c, SIGNAL(timeChanged(QTime)), SLOT(onTimeChanged(QTime)));
    },
    nullptr,
    [](ZCPVControlFormulario& f, const ControlDeFormulario& c) {
        return QVariant(f.GetResultContenidoControl(c.objeto).GetHora());
    },
    [](ControlDeFormulario& c, const QVariant& valor) { EditorDe<ZTimeEdit>(c)->setTime(valor.toTime()); },
    [](const ControlDeFormulario& c) { return QVariant(EditorDe<ZTimeEdit>(c)->time()); },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& valor) {
        f.ControlToFicha(c.objeto, ZCDato(valor.toTime()));
    },
    SoloLecturaTecleado,
};

// Day and time travel as one QDateTime: changing the time alone writes the day along with it.
const TipoDeControl tipoEdicionFechaHora = {
    [](ZCPVControlFormulario& f, ControlDeFormulario& c) {
        return CreaEditorDeDia<ZDateTimeEdit, ZDateTimeEditBrowser>(f, c, SIGNAL(dateTimeChanged(QDateTime)),
                                                                    SLOT(onDateTimeChanged(QDateTime)));
    },
    nullptr,
    [](ZCPVControlFormulario& f, const ControlDeFormulario& c) {
        return QVariant(f.GetResultContenidoControl(c.objeto).GetTiempo());
    },
    [](ControlDeFormulario& c, const QVariant& valor) { EditorDe<ZDateTimeEdit>(c)->setDateTime(valor.toDateTime()); },
    [](const ControlDeFormulario& c) { return QVariant(EditorDe<ZDateTimeEdit>(c)->dateTime()); },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& valor) {
        f.ControlToFicha(c.objeto, ZCDato(valor.toDateTime()));
    },
    SoloLecturaTecleado,
};

const TipoDeControl tipoCalendario = {
    [](ZCPVControlFormulario& f, ControlDeFormulario&) -> QWidget* {
        auto* calendario = new ZCCalendar(&f);
        QObject::connect(calendario, SIGNAL(fechaChanged(QDate)), &f, SLOT(onControlCalendario_DateChanged(QDate)));
        return calendario;
    },
    nullptr,
    FechaDe,
    [](ControlDeFormulario& c, const QVariant& valor) {
        // isValid() asks whether the QVariant holds something, not whether the date is a real one.
        // An empty QVariant shows today; one that holds a null QDate is valid and goes to the
        // calendar as a null date.
        WidgetDe<ZCCalendar>(c)->setFecha(valor.isValid() ? valor.toDate() : QDate::currentDate());
    },
    [](const ControlDeFormulario& c) { return QVariant(WidgetDe<ZCCalendar>(c)->getFecha()); },
    [](ZCPVControlFormulario& f, ControlDeFormulario& c, const QVariant& valor) {
        f.ControlToFicha(c.objeto, ZCDato(valor.toDate()));
    },
};
